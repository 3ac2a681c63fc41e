// The army that the player is about to send: its purpose, troops, commander and costs. All rules are here: the window
// only shows the plan, the commands send it.
#pragma once
#include "marches/selection/SelectTroops.h"
#include "marches/selection/TroopSelection.h"

class Commander;

namespace March {

struct Plan {
    March::Order Order;
    March::Type Type = March::Type::None;
    TroopSelection Troops;
    std::uint32_t CommanderId = 0;
    int RallyMinutes = 0, RecommendedTroops = 0; // for a rally: time until its start, and the wanted type; 0 for any

    // Takes the order's type or, without one, what fits the target.
    void DeriveType();
    template<class T> const T *TargetAs() const { return Order.Target ? Order.Target->As<T>() : nullptr; }
    bool IsRally() const { return Type == Type::RallyStart || Type == Type::RallyFortStart; }
    bool IsFight() const { return Type != Type::None && Type != Type::Gather && Type != Type::Reinforce; }
    bool CostsStamina() const;
    int StaminaCost() const;
    bool CanPayStamina() const;
    const Commander *Leader() const; // null if no commander is chosen, as when all are away

    GridPosition Destination() const;
    double Seconds() const; // duration of the march; 0 without troops
    std::uint32_t Capacity() const;
    std::int64_t Load() const;        // that the chosen troops can carry
    std::int64_t LoadToCarry() const; // needed to empty the target field, with a reserve; 0 for other targets
    int ResourceOfTarget() const;
    double Odds() const; // the troops' strength relative to the monster's; negative if unknown
};

std::int64_t WeightOf(int resource);    // load that one unit of it takes
std::int64_t LargestLoad(int resource); // of it that one army can gather now
int RallySize();                        // how many troops fit into a rally that the player leads, except on a wonder

} // namespace March
