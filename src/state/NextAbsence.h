// How long players may soon be away.
#pragma once
#include "platform/Time.h"

namespace Absence {

// At least half a day, at most a week, and a little longer than the longest absence that ended in the last three days:
// who plays at weekends is away for a night on Saturday, but for five days from Sunday on.
TimeSpan Next();

void End(TimeSpan length); // remembers it on the device, and raises Ended

} // namespace Absence
