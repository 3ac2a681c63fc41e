// The army that the player is about to send: what it is for, who goes, and what that takes. The window shows it and
// knows no rule of it; the commands send it.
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
    int RallyMinutes = 0, RecommendedTroops = 0; // of a rally: until it starts, and the type that is wanted; 0 for any

    // What the order says, or else what fits the target.
    void DeriveType();
    template<class T> const T *TargetAs() const { return Order.Target ? Order.Target->As<T>() : nullptr; }
    bool IsRally() const { return Type == Type::RallyStart || Type == Type::RallyFortStart; }
    bool CostsStamina() const;
    int StaminaCost() const;
    bool CanPayStamina() const;
    const Commander *Leader() const; // none while nobody is at home

    QPoint Destination() const; // in the world's grid
    double Seconds() const;     // of the march; 0 for nobody
    std::uint32_t Capacity() const;
    std::int64_t Load() const;        // that the chosen troops carry
    std::int64_t LoadToCarry() const; // that a field holds; 0 for any other target
    int ResourceOfTarget() const;
    double Odds() const; // how strong they are beside the monster; negative where nobody can say
};

} // namespace March
