#include "state/Loading.h"
#include "state/Game.h"

namespace GameManager {

void LoadDataFromConfig(const JsonPtr &) {}

} // namespace GameManager
