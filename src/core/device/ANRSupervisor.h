// Reports when the game stops responding: a watchdog thread regularly posts a call to the main thread.
#pragma once

namespace qorn::ANRSupervisor {

void StartANRSupervisor(double patience = 5); // seconds
void StopANRSupervisor();

} // namespace qorn::ANRSupervisor
