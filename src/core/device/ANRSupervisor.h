// Reports when the game stops responding: a thread of its own asks the main thread for a sign of life.
#pragma once

namespace qorn::ANRSupervisor {

void StartANRSupervisor(double patience = 5); // seconds
void StopANRSupervisor();

} // namespace qorn::ANRSupervisor
