// Shows packs in full screen while the player is idle: those that pop up, the daily welcome pack, or the one for a new
// castle level.
#pragma once

namespace PromoPacks {

void CheckForCastleWelcomePack(int castleLevel);

} // namespace PromoPacks
