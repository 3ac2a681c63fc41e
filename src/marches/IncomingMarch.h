// Marches of others that head for the player's city, or for a wonder that the player holds or helps to hold, with what
// the watchtower learns of them.
#pragma once
#include "marches/Army.h"

struct IncomingMarch : MarchingArmy {
    void Read(Node json); // what the servers don't repeat of troops, commander and researches stays

    bool IsWonderMarch = false;
    int TargetOwnType = 0;                   // the wonder's
    OrderedMap<int, int> MilitaryResearches; // level by type
    OrderedMap<int, int> IncomingTroopTypes; // when the watchtower can't tell tiers
    int HeroLevel = 0;
    QString PlayerName, AllianceName, AllianceAcronym;
    int AttackingTroopsNumber = 0; // an estimate
    int PlayerMarchID = 0;
    int CommanderPlayerSide = 0;
    int TargetOwner = 0, TargetDefender = 0;
    int PlayerAvatarId = 0;

    bool IsMarchOnPlayer() const;
};

namespace GameManager {
extern std::vector<IncomingMarch> m_PlayerIncomingMarches, WonderIncomingMarches;
bool IsUnderAttack(); // or spied on: hostile troops are on their way, or a rally prepares
} // namespace GameManager
