// Shows packs in full screen: those that pop up, the daily welcome pack, or the one for a new castle level.
#pragma once

namespace PromoPacks {

void CheckForCastleWelcomePack(int castleLevel);
void HoldBack(); // until the player has had time to enjoy a success

} // namespace PromoPacks
