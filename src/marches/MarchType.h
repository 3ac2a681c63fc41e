// The kinds of marches, with the servers' numbers for them.
#pragma once
#include <cstdint>
#include <iterator>

namespace March {

enum class Type : std::int32_t {
    RallyFortStart = -2, // these two exist only in the client, for a rally that is being prepared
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
