#include "marches/IncomingMarch.h"
#include "core/ChangeEvents.h"
#include "marches/Rally.h"
#include "state/Game.h"
#include "state/User.h"

namespace GameManager {
std::vector<IncomingMarch> m_PlayerIncomingMarches, WonderIncomingMarches;
}

static QPointF ReadPoint(Node json) {
    return QPointF(ConvertJson::ToInt32(json["x"]), ConvertJson::ToInt32(json["y"]));
}

void BaseIncomingMarch::Read(Node json) {
    const BaseIncomingMarch before = *this;
    arrival_ = QueueTimer(json);
    RealTime = arrival_.RealTime;
    HasTimer = json["time_left"] || json["timeLeft"];
    Id = 0;
    MarchType = March::Type::None;
    MarchTimer.reset();
    Fields{json}("id", Id)("type", MarchType)("targetOwnType", TargetOwnType);
    TargetCoordinates = ReadPoint(json["targetCoordinates"]);
    IsWonderMarch = ConvertJson::ToUtf8(json["target"]) == "wonder";
    if (HasTimer && (MarchType == March::Type::Reinforce || MarchType == March::Type::RallyJoin))
        MarchTimer = std::make_shared<::MarchTimer>(Id, TargetCoordinates, MarchType, TimeLeft(), RealTime);
    KeepTimer(before);
}

void BaseIncomingMarch::KeepTimer(const BaseIncomingMarch &before) {
    if (!before.MarchTimer || !MarchTimer || before.Id != Id || before.MarchTimer == MarchTimer) return;
    before.MarchTimer->TakeTimes(*MarchTimer);
    MarchTimer = before.MarchTimer;
    GameManager::UpdateSpeedupWindow();
}

void BaseIncomingMarch::End() const {
    if (!MarchTimer) return;
    MarchTimer->ExpireTimer();
    GameManager::UpdateSpeedupWindow();
}

void IncomingMarch::Read(Node json) {
    BaseIncomingMarch::Read(json);
    PlayerName = AllianceName = QString();
    AttackingTroopsNumber = PlayerMarchID = PlayerAvatarId = 0;
    PlayerCoordinates = ReadPoint(json["playerCoordinates"]);
    CommanderPlayerSide = static_cast<int>(Game::m_User->GetPlayerSide());
    Fields{json}("playerName", PlayerName)("allianceName", AllianceName)("allianceAcronym", AllianceAcronym)(
        "estimatedTroopsNumber", AttackingTroopsNumber)("heroLevel", HeroLevel)("researches", MilitaryResearches)(
        "playerMarchId", PlayerMarchID)("commanderLevel", CommanderLevel)("playerSide", CommanderPlayerSide)(
        "targetOwner", TargetOwner)("targetDefender", TargetDefender)("avatarId", PlayerAvatarId);
    if (const Node troops = json["troops"]) {
        const auto members = troops.Members();
        const bool areByTier =
            std::ranges::any_of(members, [](const auto &entry) { return entry.value().is_object(); });
        IncomingTroops.reset();
        IncomingTroopTypes.clear();
        if (areByTier)
            Fields{json}("troops", IncomingTroops.emplace());
        else
            Fields{json}("troops", IncomingTroopTypes);
    }
    if (json["commanderId"]) CommanderId = ConvertJson::ToUInt32(json["commanderId"]);
}

bool IncomingMarch::IsMarchOnPlayer() const {
    const int player = Game::m_User->Id;
    return !IsWonderMarch || TargetOwner == player || TargetDefender == player;
}

bool GameManager::IsUnderAttack() {
    using enum March::Type;
    return (Game::m_User && Game::DefensiveRalliesOnUser())
           || std::any_of(m_PlayerIncomingMarches.begin(), m_PlayerIncomingMarches.end(),
                          [](const IncomingMarch &march) {
                              const March::Type type = march.MarchType;
                              return type == Attack || type == Gather || type == Scout || type == Rally;
                          });
}
