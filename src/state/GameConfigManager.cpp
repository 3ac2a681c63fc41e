#include "state/GameConfigManager.h"
#include <stdexcept>

Routine<JsonPtr> GameConfigManager::CheckGameConfigVersion(QString) {
    throw std::runtime_error("No cloud storage is set.");
    co_return nullptr;
}
