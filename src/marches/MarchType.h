// What an army is on its way to do, numbered as the servers number it.
#pragma once
#include <cstdint>
#include <iterator>

namespace March {

enum class Type : std::int32_t {
    RallyFortStart = -2, // these two are the client's own: a rally that is being prepared
    RallyStart = -1,
    None = 0,
    Attack,
    Return,
    Gather,
    Scout,
    ScoutReturn,
    ReturningAttack,
    Trade,
    ReturningTrade,
    AttackMonster,
    ReturningAttackMonster,
    Reinforce,
    ReturningReinforce,
    RallyJoin,
    Rally
};
const char *NameOf(Type type);

enum class MarchOwner { User, Alliance, Enemy };

} // namespace March
