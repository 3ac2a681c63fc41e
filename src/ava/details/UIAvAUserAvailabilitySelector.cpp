#include "ava/details/UIAvAUserAvailabilitySelector.h"
#include "ava/AvACommands.h"
#include "ava/AvAGameEvent.h"
#include "events/EventChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UITooltip.h"
#include "ui/widgets/Rows.h"

namespace Texts = ScriptLocalization;

QString DescribeTimeSlot(DateTime start) {
    const TimeSpan length = Game::AvAEvent ? Game::AvAEvent->BattleDuration : TimeSpan(0);
    return UIComponentUtcTime::Describe(start) + "-" + UIComponentUtcTime::Describe(start + length).right(5);
}

void UIAvATimeSlot::Set(DateTime start, const QString &info, bool isOn, bool isEnabled, std::function<void()> onTap) {
    _dateAvailable->setText(DescribeTimeSlot(start));
    _countInfo->setText(info);
    _toggle->setIsOn(isOn);
    _toggle->setEnabled(isEnabled);
    _toggle->SetButtonActions(std::move(onTap));
}

void UIAvAUserAvailabilitySelector::Awake() {
    _infoButton->SetButtonActions(
        [this] { UITooltip::Show(*_infoButton, _title->text(), Texts::AvAChoosePreferredTimeslotInfo()); });
}

void UIAvAUserAvailabilitySelector::OnEnable() {
    KeepFresh([this] { Show(); }, GameManager::UpdateEventPoints);
}

void UIAvAUserAvailabilitySelector::Show() {
    if (!Game::AvAEvent) return;
    _title->setText(Texts::AvAChoosePreferredTimeslot());
    _selectorHolder->Fill<UIAvATimeSlot>(Game::AvAEvent->Slots.size(), [this](UIAvATimeSlot &row, int i) {
        if (!Game::AvAEvent || std::cmp_greater_equal(i, Game::AvAEvent->Slots.size())) return;
        const auto slot = static_cast<std::uint32_t>(i);
        const bool isSelected = std::ranges::count(Game::AvAEvent->UserSelectedSlots, slot) > 0;
        row.Set(Game::AvAEvent->Slots[slot], {}, isSelected, true,
                [this, slot, isSelected, toggle = row._toggle] { ::StartRoutine(IToggle(slot, isSelected, toggle)); });
    });
}

// Runs to its end even if the window is closed.
Routine<> UIAvAUserAvailabilitySelector::IToggle(std::uint32_t slot, bool isSelected, QPointer<Button> toggle) {
    const QPointer alive = this;
    {
        const Waiting waiting(toggle);
        co_await GameManager::SetUserAvailableSlot(slot, isSelected);
    }
    if (alive) _selectorHolder->Refresh();
}

#include "moc_UIAvAUserAvailabilitySelector.cpp"
