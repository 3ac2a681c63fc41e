#include "items/speedups/UISpeedupQueueTimer.h"
#include "items/speedups/JobDisplay.h"
#include "localization/Format.h"
#include "platform/Tween.h"
#include "quests/TimeBasedQuests.h"

// Here, each type of quest has its own icon.
static const char *IconOf(const QueueTimer &timer) {
    const auto *quest = dynamic_cast<const QuestTimer *>(&timer);
    if (!quest) return JobDisplay::IconOf(timer);
    return quest->type == TimeBasedQuestType::Daily      ? "daily_quests"
           : quest->type == TimeBasedQuestType::Alliance ? "alliance_quests"
                                                         : "vip_quests";
}

void UISpeedupQueueTimer::DisplayName(const QueueTimer &timer) {
    _queueTimerIcon->setSprite(IconOf(timer));
    _queueTimerDescriptionLabel->setText(timer.Description);
}

void UISpeedupQueueTimer::DisplayTimer(const QueueTimer &timer) {
    DisplayName(timer);
    _queueTimerProgressBar->setFillAmount(JobDisplay::Progress(timer));
    _speedUpFx->setVisible(false);
    UpdateTimer(timer);
}

void UISpeedupQueueTimer::UpdateTimer(const QueueTimer &timer) {
    _queueTimerProgressBar->setText(Utils::FormatTime(std::max(timer.TimeLeft(), 0)));
    const double from = _queueTimerProgressBar->fillAmount(), to = JobDisplay::Progress(timer);
    StopRoutines();
    StartRoutine(IMoveBar(from, to, (to - from) * timer.RealTime > 5));
}

Routine<> UISpeedupQueueTimer::IMoveBar(double from, double to, bool leaps) {
    _speedUpFx->setVisible(leaps);
    co_await Tween(0.4, QEasingCurve::OutQuad,
                   [=, this](double t) { _queueTimerProgressBar->setFillAmount(from + (to - from) * t); });
    _speedUpFx->setVisible(false);
}

#include "moc_UISpeedupQueueTimer.cpp"
