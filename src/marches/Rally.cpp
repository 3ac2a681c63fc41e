#include "marches/Rally.h"
#include "core/ServerClock.h"
#include "events/EventTheme.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDefinitions.h"
#include "map/MapObjects.h"
#include "map/PlayerMap.h"
#include "marches/OwnMarches.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"
#include "state/User.h"

namespace Game {

const Rally *GetRally(std::uint64_t id) {
    const Rally *rally = Marches.OffensiveRallies.Find(id);
    return rally ? rally : Marches.DefensiveRallies.Find(id);
}

const Rally *GetRallyToJoin(std::uint64_t id) {
    const Rally *rally = GetRally(id);
    return rally && !rally->IsMarching() ? rally : nullptr;
}

} // namespace Game

static GridPosition ReadGridPosition(Node json) {
    DisplayPosition position;
    position.Read(json);
    return Game::m_Kingdoms.GetGridPositionFromRealKingdom(position, ConvertJson::ToInt32(json["k"]));
}

void RallySideLeader::Read(Node json) {
    Fields{json}("id", ID)("name", Name)("allianceName", AllianceName)("allianceAcronym", AllianceAcronym)(
        "allianceId", AllianceId)("allianceRank", AllianceRank)("avatarId", AvatarId)("side", PlayerSide);
    if (json["coordinates"]) Coordinates = ReadGridPosition(json["coordinates"]);
}

void RallyDefender::Read(Node json) {
    Army::Read(json);
    Fields{json}("id", Id)("name", Name)("side", PlayerSide)("avatarId", AvatarId);
}

void RallyTarget::Read(Node json) {
    RallySideLeader::Read(json);
    if (json["type"]) {
        constexpr std::string_view names[] = {"Gathering", "Wonder", "Player", "Fort"};
        const std::string name = ConvertJson::ToUtf8(json["type"]);
        const auto known = std::ranges::find(names, name);
        if (known == std::end(names)) throw std::invalid_argument("A rally on something unknown: " + name);
        Type = static_cast<ReportTargetType>(known - std::begin(names));
    }
    Fields{json}("ownType", TargetSpecificType)("level", TargetLevel);
    if (json["coordinates3D"]) {
        Coordinates = ReadGridPosition(json["coordinates3D"]);
        DisplayCoordinates = Game::m_Kingdoms.GetKingdomDisplayGridPosition(Coordinates);
        const int kingdom = Game::m_Kingdoms.GetRealKingdomId(Coordinates);
        RealKingdomId = static_cast<std::uint32_t>(kingdom);
        KingdomId = static_cast<std::uint32_t>(Game::m_Kingdoms.GetDisplayKingdomId(kingdom));
    }
    if (json["defender"]) UpdateDefender(json["defender"]);
}

void RallyTarget::UpdateDefender(Node json) {
    if (!Defender) Defender.emplace();
    Defender->CommanderId = Defender->CommanderLevel = 0; // drop the previous defender's
    Defender->Read(json);
}

// Ids of wonders and forts may equal the player's id.
bool RallyTarget::IsPlayer() const {
    return Type != ReportTargetType::Wonder && Type != ReportTargetType::Fort
           && static_cast<int>(ID) == Game::m_User->Id;
}

void RallyMember::Read(Node json) {
    Army::Read(json);
    const Node player = json["player"];
    Fields{player}("id", ID)("name", Name);
    Coordinates.Read(player);
    if (json["march"]) March.emplace().Read(json["march"]);
}

void Rally::EndJourneys() const {
    for (const auto &[id, member] : Members)
        if (member.March) member.March->End();
}

void Rally::Read(Node json) {
    const User &player = *Game::m_User;
    Army::Read(json);
    Fields{json}("troopsRallied", TroopsRallied)("troopsCapacity", TroopCapacity)("minutes", Minutes)(
        "waitingFor", WaitingForMembersValue)("recommendedTroops", RecommendedTroops)("owner", Owner)("target", Target);
    StartTime = Utils::GetDateValue(json["startAt"]).value_or(StartTime);
    HasHero = static_cast<bool>(json["hero"]);
    RallyMarchEndTime = Utils::GetDateValue(json["march"]["finishAtDate"]).value_or(RallyMarchEndTime);

    if (json["owner"]) {
        ID = Owner.ID;
        IsOffensive = static_cast<int>(Owner.AllianceId) == player.AllianceId;
    }
    CountsAsMarch = IsOffensive && IsOwn();
    Members.clear();
    ForEach(json["members"], [&](Node element) {
        RallyMember member;
        member.Read(element);
        if (IsOffensive && static_cast<int>(member.ID) == player.Id) CountsAsMarch = true;
        Members.Add(member.ID, std::move(member));
    });
}

bool Rally::Update(Node json, bool keepsMembers) {
    const Rally before = *this;
    Read(json);
    if (TroopsRallied == 0) TroopsRallied = before.TroopsRallied;
    HasHero |= before.HasHero;
    if (json["owner"] && !json["owner"]["allianceAcronym"]) Owner.AllianceAcronym.clear();
    if (!json["target"]["coordinates3D"]) Target.Coordinates = before.Target.Coordinates;
    if (!keepsMembers && json["members"]) return true;
    Members = before.Members;
    CountsAsMarch = before.CountsAsMarch;
    return false;
}

bool Rally::IsInReach() const { return std::cmp_equal(Target.RealKingdomId, Game::m_User->KingdomId); }

bool Rally::IsPreparing() const { return !IsMarching() && Game::ServerNow() < StartTime; }

std::int64_t Rally::GetTroopsRallied() const {
    if (IsOffensive) return TroopsRallied;
    std::int64_t sum = 0;
    for (const auto &[id, member] : Members) sum += member.Troops.totalTroopsCount;
    return sum;
}

std::uint32_t Rally::GetFreeRoom() const {
    return static_cast<std::uint32_t>(std::max<std::int64_t>(TroopCapacity - GetTroopsRallied(), 0));
}

bool Rally::IsOwn() const { return std::cmp_equal(ID, Game::m_User->Id); }
bool Rally::HasPlayer() const { return IsOwn() || Members.Contains(static_cast<std::uint32_t>(Game::m_User->Id)); }
bool Rally::CanBeJoined() const { return IsPreparing() && !HasPlayer() && !Target.IsPlayer() && GetFreeRoom() > 0; }

bool Rally::IsWonderRally() const { return Target.DisplayCoordinates == WarZone::GetCenterDisplayCoordinates(); }

bool Rally::IsMiniWonderRally() const {
    return std::ranges::any_of(Game::WonderTiles, [this](const WonderTile &tile) {
        return tile.Position() == Target.DisplayCoordinates && !tile.IsMainWonder();
    });
}

static QString FortName(const RallyTarget &fort) {
    const auto type = MonsterFortCacheResource::GetFortType(fort.TargetSpecificType);
    const QString name =
        MonsterFortCacheResource::GetFortName(type, fort.TargetLevel, GameManager::EventTheme, fort.TargetSpecificType);
    return type == FortDetails::Type::Guardian ? name
                                               : ScriptLocalization::FortLevelTitlePopUp()
                                                     .replace("{LEVEL}", QString::number(fort.TargetLevel))
                                                     .replace("{FORT}", name);
}

QString Game::GetRallyTargetName(const RallyTarget &target) {
    switch (target.Type) {
    case ReportTargetType::Wonder:
        return GetWonderName(target.TargetSpecificType);
    case ReportTargetType::Fort:
        return FortName(target);
    default: // a player, in the city or out to gather
        return WithAcronym(target.AllianceAcronym, target.Name);
    }
}
