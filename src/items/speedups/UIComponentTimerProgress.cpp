#include "items/speedups/UIComponentTimerProgress.h"
#include "alliances/AllianceState.h"
#include "city/JobCommands.h"
#include "items/ItemDoors.h"
#include "items/speedups/JobDisplay.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "research/ResearchJobs.h"

void UIComponentTimerProgress::Awake() {
    _actionButton->SetButtonActions([this] {
        if (JobDisplay::CanRequestHelp(*_timer))
            GameManager::RequestHelp(_timer, _actionButton, [self = QPointer(this)] {
                if (self) self->RefreshView();
            });
        else
            ItemDoors::OpenSpeedups(_timer);
    });
}

void UIComponentTimerProgress::Set(std::shared_ptr<QueueTimer> timer) {
    _timer = std::move(timer);
    const bool isRunning = _timer && _timer->TimeLeft() > 0;
    setVisible(isRunning);
    if (!isRunning) return;
    _icon->setSprite(JobDisplay::IconOf(*_timer));
    _sliderDescription->setText(_timer->Description);
    GameManager::SetJob({_actionButton}, _timer.get());
    // An alliance's research and the liberation of prisoners can't be shortened.
    _actionButton->setVisible(!std::dynamic_pointer_cast<AllianceResearchTimer>(_timer)
                              && !std::dynamic_pointer_cast<LiberateTroopsTimer>(_timer));
    RefreshView();
}

void UIComponentTimerProgress::RefreshView() {
    if (!_timer || _timer->TimeLeft() <= 0) return;
    UpdateSlider();
    if (IsActive()) tick_ = FrameLoop::Ticker(1, [this] { UpdateSlider(); });
    const bool canAsk = JobDisplay::CanRequestHelp(*_timer);
    _actionButton->setText(canAsk ? ScriptLocalization::Help() : ScriptLocalization::SpeedUp());
    _actionButton->setKind(canAsk ? Button::Gold : Button::Blue);
}

void UIComponentTimerProgress::UpdateSlider() {
    if (!_timer || _timer->TimeLeft() < 1) return setVisible(false);
    _slider->setFillAmount(JobDisplay::Progress(*_timer));
    _slider->setText(Utils::FormatTime(_timer->TimeLeft()));
}

#include "moc_UIComponentTimerProgress.cpp"
