#include "ui/debug/WidgetSheet.h"
#include "state/Bonuses.h"
#include "ui/framework/ScreenManager.h"
#include "ui/widgets/UIComponentDynamicValuesRow.h"

static const ScreenAsset asset("Widgets", "Client/Ui/WidgetSheet.qml");

using Row = UIComponentDynamicValuesRow;

static std::shared_ptr<UpgradeRequirementRowData> Requirement(const char *icon, const char *text, bool isMet,
                                                              int resource = 0, int value = 0) {
    auto data = std::make_shared<UpgradeRequirementRowData>();
    data->IconName = icon;
    data->Text = text;
    data->Status = isMet;
    if (value) data->Resource = {resource, value};
    return data;
}

void WidgetSheet::Awake() {
    SimpleTweenScreen::Awake();
    _tabs->SetTabs({"Rows", "List", "Items"});
    _tabs->SetBadge(1, "3");

    static void (*const rows[])(Row &) = {
        [](Row &row) {
            row.SetForUpgradeStat({"power", "Power", 300, 1500, false, false});
        },
        [](Row &row) { row.SetForCommanderItemUpgrade(Bonuses::MarchSpeed, 12, 15, false); },
        [](Row &row) { row.SetForUpgradeRequirement(Row::Building, Requirement("city", "Castle Level 12", true)); },
        [](Row &row) { row.SetForUpgradeRequirement(Row::Resource, Requirement("wood", "", false, 2, 125000)); },
        [](Row &row) {
            row.SetForUpgradeRequirement(Row::TimerInProgress, Requirement("time", "Builder is busy", false, 0, 4000));
        },
        [](Row &row) { row.SetForRankPrivileges("Invite players to the alliance", false); },
        [](Row &row) { row.SetForReportAllianceResearchDonation(1, "Ragnar <b>the</b> Red", 48250, false); },
        [](Row &row) { row.SetForUserDisplay("Sigrid of the Northern Isles", "Invite", "alliance", [] {}); },
        [](Row &row) { row.SetForMonsterReport("Troops lost", "1,204", true); },
    };
    _values->Fill<Row>(std::size(rows), [](Row &row, int i) { rows[i](row); });
    _bonuses->Fill<BonusItem>(2, [](BonusItem &row, int i) {
        i ? row.Setup("March size", 12500, 0) : row.SetupForPercentage("Research speed", 12, 3);
    });
    _comparison->Set("Infantry attack", 0.22, 0.28, ReportBattleSide::Attacker);
    _header->Set("Requirements", "Claim", [] {});
    _amount->SetRange(0, 25000);
    _amount->SetValue(8000);

    _players->Fill<Row>(10'000, [](Row &row, int i) {
        row.SetForDarkTextAndIcon(QString("Player %1").arg(i + 1), QString::number(10'000 - i), "shield");
    });
    static const char *const icons[] = {"chest", "time", "gold", "food", "wood", "shield", "attack"};
    _items->Fill<UIDisplayAmountItem>(500, [](UIDisplayAmountItem &tile, int i) {
        tile.SetItem("Item " + QString::number(i + 1), (i * 37) % 1500, icons[i % 7], Button::Kind((i + 5) % 6));
        tile.setChosen(i == 2);
        tile.setDimmed(i == 9);
    });
}

#include "moc_WidgetSheet.cpp"
