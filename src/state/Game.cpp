#include "state/Game.h"
#include "state/User.h"

namespace Game {

std::unique_ptr<User> m_User;
bool GameLoaded = false;

} // namespace Game
