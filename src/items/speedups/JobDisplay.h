// How all windows show running jobs.
#pragma once
#include "state/QueueTimer.h"

namespace JobDisplay {

const char *IconOf(const QueueTimer &timer);
bool CanRequestHelp(const QueueTimer &timer); // from the player's alliance, if it hasn't been asked yet
double Progress(const QueueTimer &timer);     // from 0 to 1

} // namespace JobDisplay
