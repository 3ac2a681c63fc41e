#include "marches/selection/CommanderChoice.h"
#include "bonuses/Bonuses.h"
#include "commanders/Commander.h"
#include "commanders/PlayerItems.h"
#include "state/Resource.h"
#include <cmath>

bool IsFree(const Commander &commander) {
    return commander.IsUnlocked() && commander.playerData.CommanderStatus == Commander::Status::Resting;
}

// The first of the free commanders with the highest value. The city's defender comes last.
template<class Value> static const Commander *Best(const Value &valueOf) {
    const auto rank = [&valueOf](const Commander &commander) {
        return std::pair(commander.CommanderID != Game::Commanders.DefenderCommanderId, valueOf(commander));
    };
    const Commander *best = nullptr;
    for (const Commander &commander : Game::CommandersHandler.commanders)
        if (IsFree(commander) && (!best || rank(commander) > rank(*best))) best = &commander;
    return best;
}

const Commander *FindFreeCommander() {
    return Best([](const Commander &c) {
        float fight = 0;
        for (const auto type : {Bonuses::TroopAttack, Bonuses::TroopDefense, Bonuses::TroopHealth, Bonuses::MarchSize})
            fight += Game::m_Bonuses.GetBonusValue(type, &c);
        return std::tuple(c.playerData.Level, c.staticData.CommanderRarity, fight);
    });
}

static Bonuses::Type BonusFor(int resourceType) {
    switch (resourceType) {
    case ResourcesTypes::STONE:
        return Bonuses::StoneGathering;
    case ResourcesTypes::WOOD:
        return Bonuses::WoodGathering;
    case ResourcesTypes::IRON:
        return Bonuses::IronGathering;
    case ResourcesTypes::SILVER:
        return Bonuses::SilverGathering;
    case ResourcesTypes::GOLDKVK:
        return Bonuses::GoldGatheringSpeed;
    default:
        return Bonuses::FoodGathering;
    }
}

const Commander *FindCommanderByGatheringBonuses(int resourceType) {
    return Best([ofResource = BonusFor(resourceType)](const Commander &c) {
        const auto sum = [&c](std::initializer_list<Bonuses::Type> own, Bonuses::Type skill) {
            float value = Bonuses::GetBonusOnCommanderFromSkills(c, skill);
            for (const Bonuses::Type type : own) value += c.GetBonusValue(type);
            return std::nearbyint(value); // rounds halves to even
        };
        return std::tuple(sum({Bonuses::Gathering, ofResource}, Bonuses::Gathering),
                          sum({Bonuses::GatheringMarchSpeed, Bonuses::MarchSpeed}, Bonuses::MarchSpeed),
                          sum({Bonuses::TroopLoad}, Bonuses::TroopLoad),
                          -c.playerData.Level); // of equals, the strongest stays for fights
    });
}
