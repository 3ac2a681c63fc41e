// What the commands of marches share.
#pragma once
#include "net/Response.h"
#include "platform/Routine.h"

// The player can do nothing else until the reply is there. A failure is told.
Routine<Response> CarryOut(Routine<Response> command);
void TellTryAgain();
