#include "state/Game.h"
#include "platform/FrameLoop.h"
#include "state/User.h"

namespace Game {

TimeSpan m_TimeOffset{0};
std::unique_ptr<User> m_User;
bool GameLoaded = false;
int ChooseSideABTestType = 0;
std::uint32_t m_GoldAmount = 0;

DateTime ServerNow() { return FrameLoop::UtcNow() + m_TimeOffset; }

void ResetGameData() { GameLoaded = false; }

} // namespace Game
