// Shows packs in full screen: those that pop up, the daily welcome pack, or the one for a new castle level.
#pragma once

namespace PromoPacks {

void CheckForCastleWelcomePack(int castleLevel); // after the player has had time to enjoy the new level

} // namespace PromoPacks
