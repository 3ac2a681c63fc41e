#include "messaging/reports/blocks/UIReportComponentCommander.h"
#include "commanders/gear/UICommanderItemAvatar.h"
#include "localization/ScriptLocalization.h"

namespace Texts = ScriptLocalization;

// "Matilda of the Marsh Lvl. 12, Rank: 2"
static QString Describe(const ScoutReportCommander &seen, const Commander *commander) {
    const auto together = [](const QString &word, int number) { return word + "&nbsp;" + QString::number(number); };
    return Label::Marked("{NAME} ", {{"{NAME}", commander ? commander->NameWithSide(seen.Side) : QString()}}) + "<b>"
           + together(Texts::LevelShort(), seen.Level) + "</b>"
           + (seen.Rank ? Texts::ListSeparator() + together(Texts::CommanderRank() + ":", seen.Rank) : QString());
}

void UIReportComponentCommander::Set(const std::optional<ScoutReportCommander> &seen) {
    const Commander *commander = seen ? Game::CommandersHandler.GetCommander(seen->Id) : nullptr;
    _commanderButton->setVisible(commander);
    _talentSlots->Fill<UICommanderItemAvatar>(
        commander && withTalents_ ? commander->staticData.Talents.size() : 0,
        [=](UICommanderItemAvatar &slot, int i) { slot.SetAsSeenTalent(*commander, seen->Side, i, seen->Talents); });
    _commanderNameLabel->setText(seen ? Describe(*seen, commander) : Texts::NoLord());
    if (commander)
        _commanderButton->SetupForceEnabled(*commander, {seen->Level, seen->Side, seen->Rank > 0, seen->Rank});
}

#include "moc_UIReportComponentCommander.cpp"
