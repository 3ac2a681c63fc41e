// Other players' marches to the player's city or gatherers, or to a wonder that the player holds or helps to hold.
#pragma once
#include "marches/Army.h"

struct IncomingMarch : MarchingArmy {
    void Read(Node json); // updates may omit troops, commander and researches, which then stay

    bool IsWonderMarch = false;
    int TargetOwnType = 0;                   // the type of the wonder
    OrderedMap<int, int> MilitaryResearches; // level by type
    OrderedMap<int, int> IncomingTroopTypes; // troops by kind; the servers may leave out their tiers
    int HeroLevel = 0;
    QString PlayerName, AllianceName, AllianceAcronym;
    int AttackingTroopsNumber = 0; // an estimate
    int PlayerMarchID = 0;
    int CommanderPlayerSide = 0;
    int TargetOwner = 0, TargetDefender = 0;
    int PlayerAvatarId = 0;

    bool IsMarchOnPlayer() const;
    bool IsHostile() const; // troops or scouts, not help or traders
    DateTime StartTime() const;
};

namespace GameManager {
extern std::vector<IncomingMarch> m_PlayerIncomingMarches, WonderIncomingMarches;
// What the watchtower shows: the first list, and the enemies in the second one who will meet troops of the player in an
// ally's wonder.
std::vector<IncomingMarch> WatchedMarches();
bool EnemyComesTo(GridPosition place); // where the player's troops gather, or are about to
bool IsUnderAttack();                  // hostile troops or scouts are on their way, or a rally is being prepared
void ShowAllClear();                   // the notice that the danger has passed
void WithdrawAllClear();               // for one that tells how it ended
} // namespace GameManager
