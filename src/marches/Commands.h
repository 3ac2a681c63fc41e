// What the commands of marches share: how they wait for their reply, and how they tell that it was none.
#pragma once
#include "net/Response.h"
#include "platform/Routine.h"

// A lost connection is a failure like any other: a response without a code.
Routine<Response> Answered(Routine<Response> request);
// The player can do nothing else until then. A failure is told.
Routine<Response> Covered(Routine<Response> request);
void TellTryAgain();
