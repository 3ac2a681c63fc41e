#include "events/window/UIEventSelector.h"
#include "core/ServerClock.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/EventDoors.h"
#include "events/EventTimes.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/UITooltip.h"

namespace Texts = ScriptLocalization;
using State = GameEvent::EventState;

const GameEvent &UIEventSelector::DefaultStage(const GameEvent &event) {
    const auto stages = event.Stages();
    const auto running =
        std::ranges::find_if(stages, [](const GameEvent *stage) { return stage->State() == State::Active; });
    return running != stages.end() ? **running : stages.empty() ? event : *stages.front();
}

void UIEventSelector::Set(const GameEvent &event, int selectedStage, std::function<void(int)> onSelect) {
    selected_ = selectedStage;
    onSelect_ = std::move(onSelect);
    _infoButton->SetButtonActions([id = event.Id] {
        if (const GameEvent *staged = Game::FindEvent(id)) EventDoors::OpenHowItWorks(*staged);
    });
    Fill(event);
    Describe(selected_);
}

void UIEventSelector::Fill(const GameEvent &event) {
    const auto stages = event.Stages();
    _selectorHolder->Fill<UIEventSelectorListing>(stages.size(), [this, stages](UIEventSelectorListing &tab, int i) {
        const GameEvent &stage = *stages[static_cast<std::size_t>(i)];
        tab.number = Utils::FormatToRoman(i + 1);
        tab.isSelected = stage.Id == selected_;
        tab.isLocked = stage.State() == State::Announced;
        tab.isDone = stage.State() == State::Finished;
        tab.hasPrizes = stage.GetClaimableRewardsCount() > 0;
        emit tab.stageChanged();
        tab.SetButtonActions([this, &tab, id = stage.Id] {
            if (!tab.isLocked) return onSelect_(id);
            if (const GameEvent *locked = Game::FindEvent(id))
                UITooltip::Show(tab, EventAppearance::TitleOf(*locked),
                                Texts::StartsIn() + " "
                                    + Utils::FormatTime(ToSeconds(locked->StartDate - Game::ServerNow())));
        });
    });
}

void UIEventSelector::Describe(int id) {
    const GameEvent *stage = Game::FindEvent(id);
    if (!stage) return;
    _stageName->setText(EventAppearance::TitleOf(*stage));
    ShowTimes(*_stageTime, *stage, [] { GameManager::UpdateEventPoints(); });
}

#include "moc_UIEventSelector.cpp"
