#include "messaging/reports/fights/UIMailReportBattle.h"
#include "localization/ScriptLocalization.h"
#include "messaging/reports/blocks/UIReportComparison.h"
#include "messaging/reports/fights/UIModalReportTroopBuffs.h"
#include "messaging/reports/fights/UIModalReportTroopDetails.h"

using enum MailThreadReport::ReportType;

static const ReportPayload<ReportBattle> payload(Attack, RallyPlayer);
static const MailReport attackView(Attack, "Client/Messaging/UIMailReportBattle.qml"),
    rallyView(RallyPlayer, "Client/Messaging/UIMailReportBattle.qml");

void UIMailReportBattle::Awake() {
    _troopDetailsButton->SetButtonActions([this] { UIModalReportTroopDetails::Open(CurrentAs<ReportBattle>()); });
    _troopBuffsButton->SetButtonActions([this] { UIModalReportTroopBuffs::Open(CurrentAs<ReportBattle>()); });
}

void UIMailReportBattle::Set() {
    UIMailReportView::Set();
    const auto &report = Current<ReportBattle>();
    const bool isKnown = report.IsDefinedKingdom, areArmiesKnown = isKnown && !report.LostAllTroops;
    _componentDescription->setVisible(!areArmiesKnown);
    _battleInfo->setVisible(areArmiesKnown);
    if (areArmiesKnown) ShowArmies(report);
    _nextSteps->Set(report);
    const bool hasResources = areArmiesKnown && !report.IsWonder() && !report.IsAttackOnTile();
    _componentResources->Set(hasResources ? report.ResourcesList : OrderedMap<int, std::int64_t>(),
                             report.AreResourcesLost());

    const bool isAttacker = report.BattlePlayerSide == ReportBattleSide::Attacker;
    UIReportComponentItems::Tiles loot;
    if (isKnown && (isAttacker ? report.Attacker : report.Defender).ItemsGained)
        loot.Add(*(isAttacker ? report.Attacker : report.Defender).ItemsGained);
    _lootItems->Set(ScriptLocalization::Items(), std::move(loot));
}

static UIReportComparison::Value ValueOf(const std::vector<FightLosses::Figure> &figures, const QString &name) {
    const auto found = std::ranges::find(figures, name, &FightLosses::Figure::Label);
    return found == figures.end() ? UIReportComparison::Value()
                                  : UIReportComparison::Value{found->Value, ToneOf(*found)};
}

void UIMailReportBattle::ShowArmies(const ReportBattle &report) {
    _attacker->Set(report, ReportBattleSide::Attacker);
    _defender->Set(report, ReportBattleSide::Defender);
    _attackerBar->Set(report.Attacker.Losses);
    _defenderBar->Set(report.Defender.Losses);

    // Only an army with a commander has a line for the experience.
    const auto attacker = report.Attacker.BattleData(), defender = report.Defender.BattleData();
    const std::size_t count = std::max(attacker.size(), defender.size());
    _figures->Fill<UIReportComparison>(count, [=](UIReportComparison &row, int i) {
        const auto &names = attacker.size() < defender.size() ? defender : attacker;
        const QString &name = names[static_cast<std::size_t>(i)].Label;
        row.Set(name, ValueOf(attacker, name), ValueOf(defender, name), i + 1 == std::ssize(names));
    });
}

#include "moc_UIMailReportBattle.cpp"
