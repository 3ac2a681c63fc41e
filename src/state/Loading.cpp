#include "state/Loading.h"
#include "state/Game.h"

namespace GameManager {

void LoadDataFromPlayer(const JsonPtr &player) { Game::m_GoldAmount = ConvertJson::ToUInt32(Node(player)["gold"]["amount"]); }
void LoadDataFromConfig(const JsonPtr &) {}

} // namespace GameManager
