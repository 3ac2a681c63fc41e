#include "messaging/reports/fights/UIMailReportMonster.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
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
    _nextSteps->Set(Current<ReportFight>());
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
    GameManager::SetPlace(*_coordinatesButton, place);
    _army->Set(losses);
    const auto figures = losses.Figures(Utils::FormatNumber);
    _rows->Fill<Row>(figures.size(), [figures](Row &row, int i) {
        using Figure = FightLosses::Figure;
        const Figure &figure = figures[static_cast<std::size_t>(i)];
        row.SetForMonsterReport(figure.Label, figure.Value, i + 1 == std::ssize(figures), ToneOf(figure));
    });
}

void UIMailReportMonster::Loot::ShowIn(UIReportComponentItems &block) const {
    UIReportComponentItems::Tiles tiles;
    tiles.Add(items);
    tiles.AddExperience(xpEarned, xpBonus);
    block.Set(title, std::move(tiles));
}

// A rally can have dozens of participants. The game would stand still if it created all their tiles at once.
void UIMailReportMonster::ShowLoot(std::vector<Loot> loot) {
    constexpr std::size_t atOnce = 4; // more than are visible
    const auto all = std::make_shared<const std::vector<Loot>>(std::move(loot));
    others_.StopAll();
    _lootItems->Fill<UIReportComponentItems>(all->size(), [all](UIReportComponentItems &block, int i) {
        const auto index = static_cast<std::size_t>(i);
        if (index < atOnce)
            (*all)[index].ShowIn(block);
        else
            block.setVisible(false);
    });
    others_.Start(IShowLootFrom(atOnce, all));
}

Routine<> UIMailReportMonster::IShowLootFrom(std::size_t first, std::shared_ptr<const std::vector<Loot>> loot) {
    for (std::size_t i = first; i < loot->size(); ++i) {
        co_await NextFrame();
        if (auto *block = qobject_cast<UIReportComponentItems *>(_lootItems->itemAt(static_cast<int>(i))))
            (*loot)[i].ShowIn(*block);
    }
}

#include "moc_UIMailReportMonster.cpp"
