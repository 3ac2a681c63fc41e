#include "marches/IncomingMarch.h"
#include "core/ServerClock.h"
#include "localization/ScriptLocalization.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"

namespace GameManager {
std::vector<IncomingMarch> m_PlayerIncomingMarches, WonderIncomingMarches;
}

void IncomingMarch::Read(Node json) {
    // The timer of the player's own army has updates of its own. Here it is only shared, never written.
    if (Game::Marches.TimesAlso(*this)) Timer = std::make_shared<MarchTimer>();
    MarchingArmy::Read(json);
    if (const MarchingArmy *own = Game::Marches.FindArmy(Id)) Timer = own->Timer;
    IsWonderMarch = ConvertJson::ToUtf8(json["target"]) == "wonder";
    PlayerName = AllianceName = QString();
    AttackingTroopsNumber = PlayerMarchID = PlayerAvatarId = 0;
    CommanderPlayerSide = static_cast<int>(Game::m_User->GetPlayerSide());
    Fields{json}("playerName", PlayerName)("allianceName", AllianceName)("allianceAcronym", AllianceAcronym)(
        "estimatedTroopsNumber", AttackingTroopsNumber)("heroLevel", HeroLevel)("researches", MilitaryResearches)(
        "playerMarchId", PlayerMarchID)("playerSide", CommanderPlayerSide)("targetOwner", TargetOwner)(
        "targetDefender", TargetDefender)("avatarId", PlayerAvatarId)("targetOwnType", TargetOwnType);
    if (!json["troops"]) return;
    IncomingTroopTypes.clear();
    if (Troops.troops.empty()) Fields{json}("troops", IncomingTroopTypes);
    for (const auto &[kind, count] : Troops.troopsPerType) IncomingTroopTypes[static_cast<int>(kind)] = count;
}

DateTime IncomingMarch::StartTime() const {
    return Game::ServerNow() + std::chrono::seconds(TimeLeft() - Timer->RealTime);
}

bool IncomingMarch::IsMarchOnPlayer() const {
    const int player = Game::m_User->Id;
    return !IsWonderMarch || TargetOwner == player || TargetDefender == player;
}

bool IncomingMarch::IsHostile() const {
    using enum March::Type;
    return Type == Attack || Type == Gather || Type == Scout || Type == Rally;
}

std::vector<IncomingMarch> GameManager::WatchedMarches() {
    // If the player's troops left before a battle, the servers may not have reported its end.
    const auto isOver = [](const QueueTimer &timer) { return timer.IsKnown() && timer.SecondsLeft() < -10; };
    std::vector<IncomingMarch> marches = m_PlayerIncomingMarches;
    for (const IncomingMarch &march : WonderIncomingMarches)
        if (march.IsHostile() && !isOver(*march.Timer) && Game::HasReinforcementsAt(march.Way.To()))
            marches.push_back(march);
    return marches;
}

bool GameManager::EnemyComesTo(GridPosition place) {
    return std::ranges::any_of(m_PlayerIncomingMarches, [place](const IncomingMarch &march) {
        return !march.IsWonderMarch && !march.Way.To().IsNull() && march.Way.To() == place;
    });
}

bool GameManager::IsUnderAttack() {
    return (Game::m_User && Game::DefensiveRalliesOnUser())
           || std::ranges::any_of(WatchedMarches(), &IncomingMarch::IsHostile);
}

static UIComponentNotification::Content AllClear() { return {ScriptLocalization::CityThreatOverTitle(), {}, "shield"}; }
static FrameLoop::Pending allClear; // the report of a lost fight may come a moment later
void GameManager::ShowAllClear() {
    allClear = FrameLoop::After(1, [] {
        if (Game::GameLoaded && !IsUnderAttack()) UINotification::Show(AllClear());
    });
}
void GameManager::WithdrawAllClear() {
    allClear = {};
    UINotification::Withdraw(AllClear());
}
