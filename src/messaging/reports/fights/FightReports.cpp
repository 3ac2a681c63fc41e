#include "messaging/reports/fights/FightReports.h"
#include "bonuses/Bonuses.h"
#include "city/CityEvents.h"
#include "core/GameSwitcher.h"
#include "core/utils/Text.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/Monsters.h"
#include "map/PlayerMap.h"
#include "map/scene/KingdomGridHandler.h"
#include "marches/IncomingMarch.h"
#include "messaging/reports/blocks/ReportWithItems.h"
#include "messaging/reports/fights/CityAttacks.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/controls/Label.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;

namespace {

Node Needed(Node details, const char *key) {
    const Node part = details[key];
    if (!part.IsObject()) throw std::invalid_argument(std::string("A report of a fight lacks its ") + key + ".");
    return part;
}

std::uint32_t PlayerId() { return static_cast<std::uint32_t>(Game::m_User->Id); }

RallyMembers ReadMembers(Node json, const QString &acronym) {
    RallyMembers members;
    ForEach(json, [&](Node element) {
        RallyMemberReport member;
        member.AllianceAcronym = acronym;
        member.Read(element);
        const std::uint32_t id = member.ID;
        members[id] = std::move(member);
    });
    return members;
}

std::optional<ScoutReportCommander> ReadCommander(Node json) {
    std::optional<ScoutReportCommander> commander;
    if (json.IsObject()) commander.emplace().Read(json);
    return commander;
}

QString ResultText(ReportBattleResult result) {
    return Texts::FightOutcome().replace("{RESULT}", result == ReportBattleResult::Win    ? Texts::Victory()
                                                     : result == ReportBattleResult::Lose ? Texts::Defeat()
                                                                                          : Texts::Draw());
}

QString Status(ReportBattleResult result, const char *win, const char *lose, const char *draw) {
    const char *colour = result == ReportBattleResult::Win ? win : result == ReportBattleResult::Lose ? lose : draw;
    return Label::Marked(QString("<color=%1>%2</color>").arg(colour, ResultText(result)));
}

// "Together with Kim, Bertram"; empty if no others took part.
QString NameOthers(const RallyMembers &members) {
    constexpr int most = 2;
    QStringList names;
    for (const auto &[id, member] : members)
        if (id != PlayerId()) names.append(Utils::Isolated(member.Name));
    if (names.isEmpty()) return {};
    if (const auto more = names.size() - most; more > 0) names = names.first(most) << QString("+%1").arg(more);
    return Label::Marked(Texts::FoughtTogetherWith(), {{"{PLAYER_NAME}", names.join(Texts::ListSeparator())}});
}

} // namespace

std::vector<FightLosses::Figure> FightLosses::Figures(QString (*format)(std::int64_t)) const {
    const QString part = "• ";
    return {
        {Texts::Power(), (Power ? "-" : "") + format(Power), Figure::Loss},
        {Texts::TotalTroopsScoutReport(), format(Sent)},
        {Texts::TroopsLost(), format(Lost), Figure::Loss},
        {part + Texts::Killed(), format(Killed - Imprisoned), Figure::Loss},
        {part + Texts::BattleReportImprisoned(), format(Imprisoned), Figure::Loss},
        {part + Texts::Wounded(), format(Wounded), Figure::Loss},
        {Texts::Survived(), format(Survived), Figure::Gain},
    };
}

void RallyMemberReport::Read(Node json) {
    Fields{json["player"]}("id", ID)("name", Name);
    const Fields fields(json);
    fields("troopsCount", TroopsCount)("troopsKilledBy", TroopsKilledBy)("troopsInjuredBy", TroopsInjuredBy);
    fields("troopsKilled", TroopsKilled)("troopsImprisoned", TroopsImprisoned);
    fields("troopsRemaining", TroopsRemaining)("troopsInjured", TroopsInjured);
    if (json["troops"]) AllTroops.emplace().Read(json["troops"]);
    ForEach(json["loot"]["items"], [this](Node element) {
        LootItems.emplace_back().Read(element);
        if (!element["amount"]) LootItems.back().Amount = 1;
    });
    Fields{json["commander"]}("xpEarned", XpEarned)("xpBonus", XpBonus);
}

QString ReportFight::GetDarkBattleStatus() const { return Status(IsWinner, "#008C00", "#CC0000", "#A85000"); }
QString ReportFight::GetLightBattleStatus() const { return Status(IsWinner, "#CDEB8B", "#FFA8A8", "#FFC070"); }

MailThreadReport::Heading ReportFight::GetHeading() const {
    const bool isLost = IsWinner == ReportBattleResult::Lose;
    return {GetTitle(), GetSubtitle(), isLost ? "attackDefeat" : "attackWon",
            isLost                                ? GradientType::Defeated
            : IsWinner == ReportBattleResult::Win ? GradientType::Victory
                                                  : GradientType::Default,
            GetLightBattleStatus()};
}

void ReportFight::ShowNotice() const {
    if (!IsFromKnownKingdom()) return;
    constexpr std::size_t mostNamed = 6;
    auto prizes = GetPrizes();
    if (prizes.size() > mostNamed) prizes.resize(mostNamed);
    const bool isWon = IsWinner == ReportBattleResult::Win;
    const QString feat = isWon ? GetFeat() : QString();
    UIComponentNotification::Content notice{
        .title = ResultText(IsWinner) + " " + WithoutMarkup(GetNoticeTitle()),
        .description = WithoutMarkup(feat.isEmpty() && prizes.empty() ? GetSubtitle() : feat),
        .iconName = GetListIcon(),
        .rewards = std::move(prizes),
        .isFeat = !feat.isEmpty() || (isWon && GameTutorial::IsGameTutorialActive()), // the first victory of all
        .open = Door()};
    const auto *map = KingdomGridHandler::IfAny();
    if (map && map->ShowsFightsAt(PlaceOfFight())) UINotification::HoldBack(KingdomClashes::duration);
    UINotification::ShowFight(std::move(notice));
}

// ---- Between players

ReportBattle::ReportBattle(Node entry) : ReportFight(entry) {
    const Node details = entry["details"], attacker = Needed(details, "attacker"),
               defender = Needed(details, "defender");
    Fields{details}("winner", Winner)("battleAt", BattleReport2DCoords);
    IsDefinedKingdom = Reports::IsKnown(BattleReport2DCoords);
    TargetType = Reports::ReadTarget(details["targetType"]);
    ReadArmy(attacker, Attacker);
    ReadArmy(defender, Defender);
    Fields{attacker}("troopsLostAmount", Attacker.Losses.Lost);
    Defender.Losses.Lost = Defender.Losses.Wounded + Defender.Losses.Killed;
    Fields{defender}("type", DefenderWonderId);

    const bool isDefender = Defender.HasPlayer;
    BattlePlayerSide = isDefender ? ReportBattleSide::Defender : ReportBattleSide::Attacker;
    IsWinner = Winner == "none"                                   ? ReportBattleResult::Draw
               : Winner == (isDefender ? "attacker" : "defender") ? ReportBattleResult::Lose
                                                                  : ReportBattleResult::Win;
    Fields::ReadInto(AreResourcesLost() ? defender["resourcesLost"] : attacker["resourcesGained"], ResourcesList);
    const Army &own = isDefender ? Defender : Attacker;
    LostAllTroops =
        own.Losses.Sent == own.Losses.Lost && (!isDefender || (IsAttackOnTile() && own.Losses.Wounded == 0));
}

void ReportBattle::ReadArmy(Node json, Army &army) {
    FightLosses &losses = army.Losses;
    Fields{json}("id", army.Id)("name", army.Name)("bonuses", army.Bonuses);
    Fields{json}("powerLost", losses.Power)("initialTroopsAmount", losses.Sent)("troopsKilledAmount", losses.Killed)(
        "troopsImprisonedAmount", losses.Imprisoned)("troopsInjuredAmount", losses.Wounded);
    losses.Survived = losses.Sent - losses.Killed - losses.Wounded;
    Fields{json}("allianceAcronym", army.AllianceAcronym)("location", army.Coordinates2D);
    if (json["itemsGained"]) Fields::ReadInto(json["itemsGained"], army.ItemsGained.emplace());
    if (!json["hero"]) army.Commander = ReadCommander(json["commander"]);
    army.Members = ReadMembers(json["members"], army.AllianceAcronym);
    // An attacked city without troops has no members.
    army.HasPlayer = army.Members.Contains(PlayerId()) || army.Id == Game::m_User->Id;
}

std::vector<FightLosses::Figure> ReportBattle::Army::BattleData() const {
    FightLosses shown = Losses;
    if (!HasPlayer) shown.Imprisoned = 0; // only the side that lost them learns of prisoners
    auto figures = shown.Figures(Utils::FormatNumberKilo);
    if (Commander) figures.insert(figures.begin(), {Texts::LordXP(), Utils::FormatNumberKilo(Commander->XpEarned)});
    return figures;
}

void ReportBattle::ShowNotice() const {
    if (BattlePlayerSide == ReportBattleSide::Defender) {
        if (!Game::GameLoaded) return; // told after the login
        GameManager::WithdrawAllClear();
        Reports::RepeatIfUnseen();
    }
    if (IsOwnCity() && IsWinner == ReportBattleResult::Lose) GameManager::CityFallen();
    ReportFight::ShowNotice();
}

UIComponentNotification::Rewards ReportBattle::GetPrizes() const {
    auto prizes = ItemRewards::Name(Own().ItemsGained.value_or(std::vector<ItemModel>()));
    if (IsAllysCity()) return prizes; // the resources were the ally's
    if (const std::int64_t troops = OwnTroopsLost(); troops > 0 && IsOwnCity() && IsWinner == ReportBattleResult::Lose)
        prizes.emplace_back("march", "-" + Utils::FormatNumber(troops));
    for (const auto &[type, amount] : ResourcesList)
        if (amount != 0)
            prizes.emplace_back(ResourceSprite(type), (AreResourcesLost() ? "-" : "+") + Utils::FormatNumber(amount));
    return prizes;
}

bool ReportBattle::IsOwnCity() const {
    return TargetType == ReportTargetType::Player && Defender.Id == Game::m_User->Id;
}

std::int64_t ReportBattle::OwnTroopsLost() const {
    const RallyMemberReport *own = Defender.Members.Find(PlayerId());
    return own ? own->TroopsKilled.totalTroopsCount + own->TroopsInjured.totalTroopsCount : 0;
}

bool ReportBattle::IsAllysCity() const {
    return TargetType == ReportTargetType::Player && AreResourcesLost() && Defender.Id > 0
           && Defender.Id != Game::m_User->Id;
}

QString ReportBattle::TranslatedWonderName() const { return Game::GetWonderName(DefenderWonderId); }

QString ReportBattle::BattleDefenderName() const {
    return Defender.Name.isEmpty() && IsWonder() ? TranslatedWonderName() : Defender.DisplayName();
}

std::vector<int> ReportBattle::AppliedBonuses() const {
    using enum Bonuses::Type;
    std::vector<int> types{TroopAttack,        TroopHealth,          TroopDefense,   TroopAttackDebuff,
                           TroopDefenseDebuff, TroopHealthDebuff,    InfantryAttack, InfantryDefense,
                           InfantryHealth,     InfantryHealthDebuff, RangedAttack,   RangedDefense,
                           RangedHealth,       RangedHealthDebuff,   CavalryAttack,  CavalryDefense,
                           CavalryHealth,      CavalryHealthDebuff,  SiegeAttack,    SiegeDefense,
                           SiegeHealth,        SiegeHealthDebuff};
    if (IsRallyReport()) types.insert(types.end(), {RallyTroopAttack, RallyMarchSpeedDebuff});
    return types;
}

QString ReportBattle::GetTitle() const {
    if (IsWonder() && !IsRallyReport())
        return Texts::WonderBattleReportHeader().replace("{BUILDING_NAME}", TranslatedWonderName());
    return (IsRallyReport() ? Texts::RallyMessageTitle() : Texts::BattleAt()) + " "
           + Reports::NameOfPlace(BattleReport2DCoords);
}

QString ReportBattle::GetNoticeTitle() const {
    const QString &enemy = BattlePlayerSide == ReportBattleSide::Defender ? Attacker.Name : Defender.Name;
    if (IsOwnCity() && IsWinner == ReportBattleResult::Win) return Texts::CityHasWithstoodAttack();
    if (IsWonder() || enemy.isEmpty()) return GetTitle();
    return Label::Marked(Texts::BattleAgainst(), {{"{PLAYER_NAME}", enemy}});
}

QString ReportBattle::GetFeat() const {
    return IsOwnCity() ? GetSubtitle() : IsRallyReport() && UserIsAttacker() ? NameOthers(Attacker.Members) : QString();
}

QString ReportBattle::GetSubtitle() const {
    const QString attacker = Attacker.DisplayName();
    if (IsWonder())
        return Label::Marked(Texts::WonderAttacked(),
                             {{"{PLAYER_NAME}", attacker}, {"{BUILDING_NAME}", TranslatedWonderName()}});
    if (IsAllysCity())
        return Label::Marked(Texts::AllyAttackedReportSubTitle(),
                             {{"{PLAYER_NAME}", attacker}, {"{ALLY_NAME}", Defender.DisplayName()}});
    if (BattlePlayerSide == ReportBattleSide::Defender)
        return Label::Marked(IsAttackOnTile() ? Texts::HaveAttackedGatheringReportSubTitle()
                                              : Texts::HaveAttackedReportSubTitle(),
                             {{"{PLAYER_NAME}", attacker}});
    return Label::Marked(IsAttackOnTile() ? Texts::HaveBeenAttackedGatheringReportSubTitle()
                                          : Texts::HaveBeenAttackedReportSubTitle(),
                         {{"{PLAYER_NAME}", BattleDefenderName()}});
}

QString ReportBattle::GetBody() const {
    if (!IsDefinedKingdom) return Texts::TeleportToNonExistentKingdomErrorMessage();
    if (!LostAllTroops) return {};
    const std::int64_t prisoners = OwnLosses().Imprisoned;
    if (prisoners == 0) return Texts::BattleReportArmyWipedOut();
    return Label::Marked(Texts::BattleReportArmyWipedOut() + "<br><br>" + Texts::BattleReportArmyWipedOutImprisoned(),
                         {{"{AMOUNT}", Utils::FormatNumber(prisoners), "b"}});
}

// ---- Against forts and monsters

ReportFort::ReportFort(Node entry) : ReportFight(entry) {
    const Node details = entry["details"], attacker = Needed(details, "attacker"),
               defender = Needed(details, "defender");
    Fields{details}("battleAt", Place)("specialEvent", EventTheme);
    IsWinner =
        ConvertJson::ToUtf8(details["winner"]) == "attacker" ? ReportBattleResult::Win : ReportBattleResult::Lose;
    Fields{defender}("level", FortLevel)("type", FortTypeId);
    if (defender["type"]) FortType = MonsterFortCacheResource::GetFortType(FortTypeId);
    Fields{attacker}("id", AttackerId)("powerLost", Losses.Power)("initialTroopsAmount", Losses.Sent)(
        "troopsKilledAmount", Losses.Killed)("troopsImprisonedAmount", Losses.Imprisoned)("troopsInjuredAmount",
                                                                                          Losses.Wounded);
    Losses.Lost = Losses.Killed;
    Losses.Survived = Losses.Sent - Losses.Killed - Losses.Wounded;
    AttackerMembers = ReadMembers(attacker["members"], ConvertJson::ToString(attacker["allianceAcronym"]));
    AttackerCommander = ReadCommander(attacker["commander"]);
}

QString ReportFort::FortName() const {
    return MonsterFortCacheResource::GetFortName(FortType, FortLevel, EventTheme, FortTypeId);
}

QString ReportFort::GetFeat() const { return NameOthers(AttackerMembers); }

UIComponentNotification::Rewards ReportFort::GetPrizes() const {
    const RallyMemberReport *own = AttackerMembers.Find(PlayerId());
    return own ? ItemRewards::Name(own->LootItems) : UIComponentNotification::Rewards();
}

QString ReportFort::GetMonsterSprite() const {
    return MonsterFortCacheResource::GetFortUISpriteName(FortType, FortLevel, EventTheme);
}

QString ReportFort::GetTitle() const {
    if (FortType == FortDetails::Type::Guardian)
        return Texts::GuardianReportTitle().replace("{GUARDIAN_NAME}", FortName());
    return Texts::MonsterRallyReportTitleDynamic()
        .replace("{MONSTER_FORT}", FortName())
        .replace("{LEVEL}", QString::number(FortLevel));
}

QString ReportFort::GetSubtitle() const {
    return Texts::MonsterRallyReportSubtitleDynamic().replace("{MONSTER_FORT}", FortName());
}

QString ReportFort::GetBody() const {
    const bool isWon = IsWinner == ReportBattleResult::Win;
    if (FortType == FortDetails::Type::Guardian)
        return isWon ? Texts::GuardianReportVictoryMessage() : Texts::GuardianReportDefeatMessage();
    return (isWon ? Texts::MonsterRallyReportVictoryMessageDynamic() : Texts::MonsterRallyReportDefeatMessageDynamic())
        .replace("{MONSTER_FORT}", FortName());
}

ReportMonsterAttack::ReportMonsterAttack(Node entry) : ReportFight(entry) {
    const Node details = entry["details"], monster = Needed(details, "monster");
    Fields{details}("isFirstKill", IsFirstKill)("specialEvent", EventTheme)("location", Location);
    Fields{monster}("level", MonsterLevel)("type", MonsterKingdomType);
    Fields{details["loot"]}("items", LootItems);
    Fields{details["commander"]}("xpEarned", XpEarned)("xpBonus", XpBonus);
    IsWinner = ConvertJson::ToUtf8(details["result"]) == "victory" ? ReportBattleResult::Win : ReportBattleResult::Lose;
    Fields{details}("powerLost", Losses.Power)("troopSent", Losses.Sent)("troopsKilledAmount", Losses.Killed)(
        "troopsImprisonedAmount", Losses.Imprisoned)("troopsInjuredAmount", Losses.Wounded)("troopsRemaining",
                                                                                            Losses.Survived);
    Losses.Lost = Losses.Killed;
}

GridPosition ReportMonsterAttack::Place() const {
    const auto &player = *Game::m_User;
    const int super = Game::SuperKingdom.RealKingdomID;
    // The super kingdom has monsters of its own, and battlefields have none.
    const bool isAway = player.KingdomId == super || player.IsInAvABattlefield();
    return Game::m_Kingdoms.GetGridPositionFromRealKingdom(Location, IsInSuperWonder() ? super
                                                                     : isAway          ? player.OriginalKingdomId
                                                                                       : player.KingdomId);
}

QString ReportMonsterAttack::MonsterName() const {
    return MonsterCacheResource::GetMonsterName(MonsterLevel, MonsterKingdomType, EventTheme);
}

QString ReportMonsterAttack::GetMonsterSprite() const {
    const bool isDressed = !GameSwitcherSettings::IsZeph(); // in reports, only the sibling games show the season
    return Game::Monsters.FigureOf(MonsterLevel, MonsterKingdomType, isDressed ? EventTheme : ::EventTheme::Generic);
}

QString ReportMonsterAttack::GetTitle() const {
    return IsFirstKill ? Texts::FirstKillMessageTitle()
                       : Texts::MonsterReportTitleDynamic().replace("{MONSTER}", MonsterName());
}

QString ReportMonsterAttack::GetSubtitle() const { return Localization::WithLevel(MonsterName(), MonsterLevel); }

QString ReportMonsterAttack::GetFeat() const {
    if (!IsFirstKill) return {};
    if (!Game::Monsters.Of(MonsterKingdomType).monstersData.Contains(MonsterLevel + 1)) return GetBody();
    return Texts::MonsterLevelUnlocked().replace("{LEVEL}", QString::number(MonsterLevel + 1));
}

QString ReportMonsterAttack::GetBody() const {
    return (IsFirstKill || HasWon() ? Texts::FirstKillMessageDynamic() : Texts::MonsterReportDefeatMessageDynamic())
        .replace("{MONSTER}", MonsterName())
        .replace("{LEVEL}", QString::number(MonsterLevel));
}
