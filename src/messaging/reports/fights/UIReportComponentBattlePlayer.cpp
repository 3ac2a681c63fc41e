#include "messaging/reports/fights/UIReportComponentBattlePlayer.h"
#include "account/AccountDoors.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"

void UIReportComponentBattlePlayer::Set(const ReportBattle &report, ReportBattleSide side) {
    const bool isAttacker = side == ReportBattleSide::Attacker;
    const ReportBattle::Army &army = isAttacker ? report.Attacker : report.Defender;
    const bool hasWon = report.Winner == (isAttacker ? "attacker" : "defender"),
               hasLost = report.Winner == (isAttacker ? "defender" : "attacker");
    _headerLabel->setText(isAttacker ? ScriptLocalization::Attacker() : ScriptLocalization::Defender());
    _nameLabel->setText(isAttacker ? army.DisplayName() : report.BattleDefenderName());
    _nameLabel->setTone(hasWon ? Label::Ready : hasLost ? Label::Missing : Label::Ink);
    _playerButton->setEnabled(army.Id > 0 && !army.Name.isEmpty());
    _playerButton->SetButtonActions([id = army.Id] { AccountDoors::OpenUserMenu(id); });
    _commander->Set(army.Commander);
    GameManager::SetPlace(*_coordinatesButton, army.Coordinates2D);
}

Label::Tone ToneOf(const FightLosses::Figure &figure) {
    using Figure = FightLosses::Figure;
    return figure.Is == Figure::Loss ? Label::Missing : figure.Is == Figure::Gain ? Label::Ready : Label::Ink;
}

void UIReportArmyBar::Set(const FightLosses &losses) {
    const std::int64_t survived = std::max<std::int64_t>(losses.Survived, 0);
    // Some reports lack the number of troops that were sent.
    const auto full =
        static_cast<double>(std::max<std::int64_t>({losses.Sent, survived + losses.Wounded + losses.Killed, 1}));
    survived_ = static_cast<double>(survived) / full;
    wounded_ = static_cast<double>(losses.Wounded) / full;
    fallen_ = static_cast<double>(losses.Killed) / full;
    emit changed();
}

#include "moc_UIReportComponentBattlePlayer.cpp"
