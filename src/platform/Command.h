// A routine that callers let go: it runs to its end whatever becomes of them, and an error is reported. For them it is
// a function, so it takes its arguments by value, too.
//
//     Command JoinAlliance(int id);
#pragma once
#include "platform/Routine.h"

struct Command {
    using promise_type = routine::Promise<void>;
    // By reference: a copy may lie in the routine's own memory, which is gone when it never had to wait.
    Command(Routine<> &&routine) { StartRoutine(std::move(routine)); }
};
