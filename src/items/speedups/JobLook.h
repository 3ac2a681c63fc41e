// How running jobs are shown, wherever they are.
#pragma once
#include "state/QueueTimer.h"

namespace JobLook {

const char *IconOf(const QueueTimer &timer);
bool CanRequestHelp(const QueueTimer &timer); // of the player's alliance, which has not been asked yet
double Progress(const QueueTimer &timer);     // from 0 to 1

} // namespace JobLook
