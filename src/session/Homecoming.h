#pragma once

namespace Homecoming {

// The servers say how long ago the last login was. A device that doesn't know the player, such as a new phone, then
// tells of attacks since that day.
void SetLastLogin(int daysAgo);

} // namespace Homecoming
