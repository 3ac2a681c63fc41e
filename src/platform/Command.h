// A routine that callers let go: it runs to its end whatever becomes of them, and an error is reported. For them it is a
// function, so it takes its arguments by value, too.
//
//     Command JoinAlliance(int id);
#pragma once
#include "platform/Routine.h"

struct Command {
    using promise_type = routine::Promise<void>;
    Command(Routine<> routine) { StartRoutine(std::move(routine)); }
};
