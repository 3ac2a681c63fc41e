#include "marches/MarchType.h"

const char *March::NameOf(Type type) {
    static constexpr const char *names[] = {
        "RallyFortStart", "RallyStart",     "None",          "Attack",        "Return",
        "Gather",         "Scout",          "ScoutReturn",   "ReturningAttack", "Trade",
        "ReturningTrade", "AttackMonster",  "ReturningAttackMonster", "Reinforce", "ReturningReinforce",
        "RallyJoin",      "Rally"};
    const auto index = static_cast<std::size_t>(static_cast<int>(type) + 2);
    return index < std::size(names) ? names[index] : "";
}
