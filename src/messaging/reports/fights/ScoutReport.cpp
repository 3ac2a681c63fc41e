#include "messaging/reports/fights/ScoutReport.h"
#include "city/BuildingsTypes.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/PlayerMap.h"
#include "marches/IncomingMarch.h"
#include "messaging/reports/blocks/ReportWithItems.h"
#include "research/Troop.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/controls/Label.h"
#include "ui/notices/UINotification.h"
#include <QRegularExpression>

namespace Texts = ScriptLocalization;

namespace Reports {

// Prevents line breaks inside the coordinates.
QString NameOfPlace(GridPosition place) {
    return Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(place)
        .replace(QRegularExpression(" +"), "&nbsp;")
        .replace(":", ":\u2060");
}

bool IsKnown(GridPosition place) { return Game::m_Kingdoms.IsKingdomDefined(Game::m_Kingdoms.GetRealKingdomId(place)); }

ReportTargetType ReadTarget(Node json) {
    const std::string name = ConvertJson::ToUtf8(json);
    return name == "Player"   ? ReportTargetType::Player
           : name == "Wonder" ? ReportTargetType::Wonder
                              : ReportTargetType::Gathering;
}

} // namespace Reports

void ScoutReportCommander::Read(Node json) {
    Side = Game::m_User->GetPlayerSide();
    Fields{json}("id", Id)("level", Level)("rank", Rank)("xpEarned", XpEarned)("talents", Talents)("side", Side);
}

QString ScoutReportScoutedBuilding::GetName() const { return BuildingsTypes::names(Type); }

std::int64_t SeenTroops::Power() const {
    std::int64_t power = 0;
    for (const auto &[tier, type, count] : Tiers.troops)
        if (const Troop *troop = GameManager::FindTroop(tier, type)) power += std::int64_t{count} * troop->Power;
    return power;
}

namespace {

SeenTroops ReadCount(Node json) {
    SeenTroops troops;
    const Node estimated = json["estimated"], total = json["total"];
    troops.IsCountEstimated = ConvertJson::ToInt64(estimated) > 0 || (estimated && !total);
    troops.Count = ConvertJson::ToInt64(troops.IsCountEstimated ? estimated : total);
    return troops;
}

void ReadTypes(Node json, SeenTroops &troops) {
    for (const auto &[key, count] : json.Members())
        if (const auto type = ConvertJson::KeyToNumber(key); type >= TroopTypes::INFANTRY && type <= TroopTypes::SIEGE)
            troops.Types[static_cast<int>(type)] = ConvertJson::ToInt64(count);
}

// The defender's own troops. Prefers exact data to estimates; if there are names, nothing else is known.
SeenTroops ReadTroops(Node json) {
    SeenTroops troops = ReadCount(json["count"]);
    const Node details = json["details"], total = details["total"], estimated = details["estimated"];
    if (const Node names = details["names"]) {
        ReadTypes(names, troops);
        return troops;
    }
    troops.AreTroopsEstimated = !total["tiers"] && !total["types"];
    const Node known = troops.AreTroopsEstimated ? estimated : total;
    if (known["tiers"])
        troops.Tiers.Read(known["tiers"]);
    else
        ReadTypes(known["types"], troops);
    return troops;
}

std::optional<SeenTroops> ReadGroup(Node json) {
    if (!json.IsObject()) return {};
    SeenTroops troops = ReadCount(json["count"]);
    const Node details = json["details"];
    troops.AreTroopsEstimated = static_cast<bool>(details["estimated"]);
    troops.Tiers.Read(details[troops.AreTroopsEstimated ? "estimated" : "total"]);
    return troops;
}

} // namespace

ReportScout::ReportScout(Node entry) : MailThreadReport(entry) {
    const Node details = entry["details"], attacker = details["attacker"];
    if (!details["defender"].IsObject()) throw std::invalid_argument("A scout report tells nothing of its target.");
    Fields{details}("antiscout", IsAntiscout)("battleAt", ScoutCoordinates);
    Fields{attacker}("id", ScouterUserId)("name", ScouterUserName)("allianceAcronym", ScouterAllianceAcronym);
    IsDefinedKingdom = !details["battleAt"] || Reports::IsKnown(ScoutCoordinates);
    TargetType = Reports::ReadTarget(details["targetType"]);
    IScouted = ScouterUserId == Game::m_User->Id;
    ReadDefender(details["defender"]);
    if (ScoutCoordinates.IsNull()) return;
    ScoutTargetName = ScoutedUserName;
    if (ScoutTargetName.isEmpty())
        ScoutTargetName = IsWonder() ? Game::GetWonderName(ScoutedWonderId)
                                     : Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(ScoutCoordinates);
}

void ReportScout::ReadDefender(Node defender) {
    Fields{defender}("id", ScoutedUserId)("name", ScoutedUserName)("allianceAcronym", ScoutedAllianceAcronym)(
        "type", ScoutedWonderId)("resources", ScoutedResources)("buildings", Buildings);
    std::ranges::stable_sort(Buildings, std::greater(), &ScoutReportScoutedBuilding::Level);
    if (defender["troops"].IsObject()) ScoutedTroops = ReadTroops(defender["troops"]);
    ScoutedRalliedTroops = ReadGroup(defender["rally"]);
    ScoutedPrisonersTroops = ReadGroup(defender["imprisoned"]);
    ScoutedInjuredTroops = ReadGroup(defender["injured"]);
    ScoutedLiberatingTroops = ReadGroup(defender["liberating"]);
    ScoutedHealingTroops = ReadGroup(defender["healing"]);
    ScoutedReinforcedTroops = ReadGroup(defender["reinforcements"]);
    Fields{defender["reinforcements"]["players"]}("count", ScoutedReinforcingPlayersCount)("details",
                                                                                           ScoutedReinforcingPlayers);
    if (!defender["commander"].IsObject()) return;
    DefenderCommander.emplace().Read(defender["commander"]);
    // The side of the place, or the player's side if the servers omit it.
    DefenderCommander->Side = Game::m_User->GetPlayerSide();
    Fields{defender}("side", DefenderCommander->Side);
}

QString ReportScout::GetTitle() const {
    if (ScoutCoordinates.IsNull()) return {};
    const QString place = IsWonder() ? Game::GetWonderName(ScoutedWonderId) : Reports::NameOfPlace(ScoutCoordinates);
    return (IsAntiscout ? Texts::AntiScoutScoutAt() : Texts::ScoutAt()) + " " + place;
}

QString ReportScout::TextForTarget() const {
    const bool isCity = TargetType == ReportTargetType::Player;
    if (IsAntiscout)
        return isCity ? Texts::AntiScoutHaveBeenScoutedReportTitle() : Texts::AntiScoutTileHaveBeenScoutedReportTitle();
    return isCity ? Texts::HaveBeenScoutedReportTitle() : Texts::TileHaveBeenScoutedReportTitle();
}

// Not by ScoutTargetName: the player may have had another name then.
QString ReportScout::NameOfOther() const {
    return IScouted ? WithAcronym(ScoutedAllianceAcronym, ScoutTargetName)
                    : WithAcronym(ScouterAllianceAcronym, ScouterUserName);
}

QString ReportScout::GetSubtitle() const {
    return Label::Marked(!IScouted     ? TextForTarget()
                         : IsAntiscout ? Texts::AntiScoutHaveScouted()
                                       : Texts::HaveScouted(),
                         {{"{PLAYER_NAME}", NameOfOther()}});
}

// Who defends the place, and what can be plundered there, so that players needn't open each report to compare them.
UIComponentNotification::Rewards ReportScout::Findings() const {
    if (!IScouted || IsAntiscout) return {};
    UIComponentNotification::Rewards findings;
    std::int64_t count = 0, power = 0;
    bool isPowerKnown = true, isEstimated = false;
    for (const auto *troops : {&ScoutedTroops, &ScoutedReinforcedTroops})
        if (*troops && (*troops)->HasTroops()) {
            count += (*troops)->Count;
            power += (*troops)->Power();
            isPowerKnown &= (*troops)->Power() > 0;
            isEstimated |= (*troops)->IsCountEstimated || (*troops)->AreTroopsEstimated;
        }
    if (count > 0)
        findings.emplace_back(isPowerKnown ? "attack_icon" : "march",
                              (isEstimated ? "~ " : "") + Utils::FormatNumber(isPowerKnown ? power : count));
    for (const int type : ResourcesTypes::OrderedResources)
        if (const std::int64_t amount = ScoutedResources.Get(type); amount > 0)
            findings.emplace_back(ResourceSprite(type), Utils::FormatNumberKilo(amount));
    return findings;
}

void ReportScout::ShowNotice() const {
    if (!IsDefinedKingdom) return;
    if (!IScouted) GameManager::WithdrawAllClear();
    auto findings = Findings();
    if (findings.empty()) return ShowNews(GetTitle(), GetSubtitle(), GetListIcon());
    UINotification::Show({.title = NameOfOther(),
                          .description = {},
                          .iconName = GetListIcon(),
                          .rewards = std::move(findings),
                          .open = Door()});
}

// Whether the view has nothing to show, for example of a wonder that nobody holds.
static bool HaveSeenNothing(const ReportScout &report) {
    const auto isEmpty = [](const std::optional<SeenTroops> *troops) { return !*troops || !(*troops)->HasTroops(); };
    const auto inCity = {&report.ScoutedRalliedTroops, &report.ScoutedPrisonersTroops, &report.ScoutedHealingTroops,
                         &report.ScoutedInjuredTroops, &report.ScoutedLiberatingTroops};
    const bool isCityEmpty = !report.ScoutedTroops && report.ScoutedResources.empty()
                             && (report.Buildings.empty() || report.Buildings.front().Level == 0)
                             && std::ranges::all_of(inCity, isEmpty);
    return !report.DefenderCommander && report.ScoutedReinforcingPlayersCount == 0
           && isEmpty(&report.ScoutedReinforcedTroops) && (report.IsWonder() || isCityEmpty);
}

QString ReportScout::GetDescription() const {
    if (IScouted && !IsDefinedKingdom) return Texts::TeleportToNonExistentKingdomErrorMessage();
    if (IScouted && !IsAntiscout && HaveSeenNothing(*this)) return Texts::AntiScoutHaveScouted();
    return Label::Marked(!IScouted     ? TextForTarget()
                         : IsAntiscout ? Texts::AntiScoutScoutReturnedInformation()
                                       : Texts::ScoutReturnedInformation(),
                         {{"{PLAYER_NAME}", NameOfOther(), "b"}});
}
