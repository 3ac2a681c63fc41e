#include "messaging/reports/fights/UIMailReportScout.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "messaging/reports/blocks/UIReportComponentTroops.h"

using Row = UIComponentDynamicValuesRow;
namespace Texts = ScriptLocalization;

static const ReportPayload<ReportScout> payload(MailThreadReport::ReportType::Scout);
static const MailReport view(MailThreadReport::ReportType::Scout, "Client/Messaging/UIMailReportScout.qml");

void UIMailReportScout::Awake() {
    _goToMapButton->SetButtonActions(
        [this] { GameManager::GoToMapCoordinates(Current<ReportScout>().ScoutCoordinates); });
}

void UIMailReportScout::Set() {
    UIMailReportView::Set();
    const auto &report = Current<ReportScout>();
    const bool isSeen = report.IsDefinedKingdom && report.IScouted && !report.IsAntiscout,
               isCitySeen = isSeen && !report.IsWonder();
    _goToMapButton->setVisible(report.IsDefinedKingdom && report.IScouted);
    _componentResources->Set(isCitySeen ? report.ScoutedResources : OrderedMap<int, std::int64_t>());
    _defender->setVisible(isSeen && report.DefenderCommander);
    _componentCommander->Set(report.DefenderCommander);
    ShowTroops(report, isSeen, isCitySeen);

    std::vector<Line> players, buildings;
    if (isSeen && report.ScoutedReinforcingPlayersCount > 0)
        for (const QString &name : report.ScoutedReinforcingPlayers) players.push_back({name});
    if (isCitySeen)
        for (const ScoutReportScoutedBuilding &building : report.Buildings)
            if (building.Level > 0) buildings.push_back({building.GetName(), QString::number(building.Level)});
    _reinforcingPlayers->setVisible(isSeen && report.ScoutedReinforcingPlayersCount > 0);
    _buildings->setVisible(!buildings.empty());
    _reinforcingPlayersHeader->Set(Texts::ScoutReportReinforcingPlayers() + ": "
                                   + Utils::FormatNumber(report.ScoutedReinforcingPlayersCount));
    Fill(*_componentReinforcingPlayers, std::move(players));
    Fill(*_componentBuildings, std::move(buildings));
}

void UIMailReportScout::Fill(RowRepeater &rows, std::vector<Line> lines) {
    const std::size_t count = lines.size();
    rows.Fill<Row>(count, [lines = std::move(lines)](Row &row, int i) {
        const Line &line = lines[static_cast<std::size_t>(i)];
        const bool isLast = i + 1 == std::ssize(lines);
        line.value.isEmpty() ? row.SetAsScoutReportReinforcingPlayersListing(line.name, isLast)
                             : row.SetAsScoutReportBuildingsListing(line.name, line.value, isLast);
    });
}

void UIMailReportScout::ShowTroops(const ReportScout &report, bool isSeen, bool isCitySeen) {
    std::vector<std::pair<QString, SeenTroops>> groups;
    const auto add = [&groups](const QString &title, const std::optional<SeenTroops> &troops) {
        if (troops && troops->HasTroops()) groups.emplace_back(title, *troops);
    };
    if (isCitySeen) {
        if (const auto &own = report.ScoutedTroops)
            groups.emplace_back(
                own->IsCountEstimated ? Texts::EstimatedTroopsScoutReport() : Texts::TotalTroopsScoutReport(), *own);
        add(Texts::RalliedTroops(), report.ScoutedRalliedTroops);
        add(Texts::ScoutReportImprisonedTroops(), report.ScoutedPrisonersTroops);
        add(Texts::HealingTroops(), report.ScoutedHealingTroops);
        add(Texts::InjuredTroops(), report.ScoutedInjuredTroops);
        add(Texts::ScoutReportLiberatingTroops(), report.ScoutedLiberatingTroops);
    }
    if (isSeen) add(Texts::TroopsReinforced(), report.ScoutedReinforcedTroops);
    const std::size_t count = groups.size();
    _componentTroops->Fill<UIReportComponentTroops>(
        count, [groups = std::move(groups)](UIReportComponentTroops &block, int i) {
            const auto &[title, troops] = groups[static_cast<std::size_t>(i)];
            block.Set(title, troops);
        });
}

#include "moc_UIMailReportScout.cpp"
