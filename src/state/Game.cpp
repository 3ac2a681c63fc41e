#include "state/Game.h"
#include "state/User.h"

namespace Game {

std::unique_ptr<User> m_User;
bool GameLoaded = false;
std::uint32_t m_GoldAmount = 0;

} // namespace Game
