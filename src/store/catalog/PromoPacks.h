// Which packs greet the player full screen: those that pop up, the welcome pack of the day, or that of a castle level
// which has just been reached.
#pragma once

namespace PromoPacks {

void CheckForCastleWelcomePack(int castleLevel);

} // namespace PromoPacks
