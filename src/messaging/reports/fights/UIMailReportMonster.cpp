#include "messaging/reports/fights/UIMailReportMonster.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "messaging/reports/fights/UIModalReportTroopDetails.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"
#include "state/User.h"

using Row = UIComponentDynamicValuesRow;
using enum MailThreadReport::ReportType;

static const ReportPayload<ReportFort> fortPayload(RallyFort);
static const ReportPayload<ReportMonsterAttack> monsterPayload(MonsterAttack);
static const MailReport fortView(RallyFort, "Client/Messaging/UIMailReportMonster.qml"),
    monsterView(MonsterAttack, "Client/Messaging/UIMailReportMonster.qml");

void UIMailReportMonster::Set() {
    UIMailReportView::Set();
    std::vector<Loot> loot;
    if (const auto fort = CurrentAs<ReportFort>()) {
        ShowFight(fort->GetTitle(), fort->GetMonsterSprite(), fort->Losses, fort->Place);
        _detailsButton->SetButtonActions([fort] { UIModalReportTroopDetails::Open(fort); });
        if (fort->IsWinner == ReportBattleResult::Win)
            for (const auto &[id, member] : fort->AttackerMembers)
                loot.push_back({WithAcronym(member.AllianceAcronym, member.Name), member.LootItems, member.XpEarned,
                                member.XpBonus});
        _detailsButton->setVisible(true);
    } else if (const auto monster = CurrentAs<ReportMonsterAttack>()) {
        ShowFight(monster->GetSubtitle(), monster->GetMonsterSprite(), monster->Losses, monster->Place());
        if (monster->HasWon())
            loot.push_back({ScriptLocalization::Items(), monster->LootItems, monster->XpEarned, monster->XpBonus});
        _detailsButton->setVisible(false);
    }
    ShowLoot(std::move(loot));
}

void UIMailReportMonster::ShowFight(const QString &title, const QString &picture, const FightLosses &losses,
                                    GridPosition place) {
    _titleLabel->setText(title);
    _monster->setSprite(picture);
    SetPlace(*_coordinatesButton, place);
    _army->Set(losses);
    const auto figures = losses.Figures(Utils::FormatNumber);
    _rows->Fill<Row>(figures.size(), [figures](Row &row, int i) {
        using Figure = FightLosses::Figure;
        const Figure &figure = figures[static_cast<std::size_t>(i)];
        row.SetForMonsterReport(figure.Label, figure.Value, i + 1 == std::ssize(figures), ToneOf(figure));
    });
}

void UIMailReportMonster::ShowLoot(std::vector<Loot> loot) {
    const std::size_t count = loot.size();
    _lootItems->Fill<UIReportComponentItems>(count, [loot = std::move(loot)](UIReportComponentItems &block, int i) {
        const Loot &one = loot[static_cast<std::size_t>(i)];
        UIReportComponentItems::Tiles tiles;
        tiles.Add(one.items);
        tiles.AddExperience(one.xpEarned, one.xpBonus);
        block.Set(one.title, std::move(tiles));
    });
}

#include "moc_UIMailReportMonster.cpp"
