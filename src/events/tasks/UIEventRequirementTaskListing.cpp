#include "events/tasks/UIEventRequirementTaskListing.h"
#include "events/EventAppearance.h"
#include "events/tasks/TaskCommands.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "quests/QuestTexts.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;

TaskPointsAppearance AppearanceOfPoints(const GameEvent &event) {
    if (event.IsWelcomeBackEvent) return {Texts::ReturnTasksEventPointsTitle(), "returning-player-activity-points"};
    return {SeasonText("FiveDayTasksEventPointsTitle", event.EventTheme),
            "tasks-event-" + TermOf(event.EventTheme).toLower() + "-token"};
}

// After the event, a task can no longer be done.
static bool IsOver(const GameEvent &event) { return event.State() == GameEvent::EventState::Finished; }

void UIEventRequirementTaskListing::SetState(std::pair<int, int> task, State state, std::int64_t progress,
                                             std::int64_t target) {
    const bool isSame = std::exchange(task_, task) == task;
    const State before = std::exchange(state_, state);
    if (isSame && state > std::max(before, State::Missed)) emit jumped();
    setOpacity(state == State::Collected ? 0.6 : 1);
    _button->setVisible(state == State::Completed);
    _goButton->setVisible(state == State::InProgress);
    _claimedStatus->setVisible(state == State::Collected);
    _bar->setFillAmount(target > 0 ? std::min(1., static_cast<double>(progress) / static_cast<double>(target)) : 1);
    _progress->setText(Utils::FormatOutOfKilo(progress, target));
}

void UIEventRequirementTaskListing::SetRewards(const std::vector<ItemModel> &items, const GameEvent *pointsOf,
                                               int points) {
    const TaskPointsAppearance appearance = pointsOf ? AppearanceOfPoints(*pointsOf) : TaskPointsAppearance();
    _taskRewardsHolder->Fill<UIDisplayAmountItem>(
        items.size() + (pointsOf ? 1 : 0), [items, appearance, points](UIDisplayAmountItem &tile, int i) {
            if (const auto at = static_cast<std::size_t>(i); at == items.size()) {
                tile.SetItem({}, points, appearance.icon);
                tile.SetTooltip(appearance.name, {});
            } else {
                tile.SetData(items[at]);
            }
        });
}

void UIEventRequirementTaskListing::Set(const TasksEventTask &task, const GameEvent &event) {
    WaitTogether(QString("task %1 of event %2").arg(task.Id).arg(event.Id), {_button});
    _title->setText(EventTaskDescription(task.TaskQuestRequirements));
    SetState({event.Id, task.Id},
             task.IsCollected()             ? State::Collected
             : task.IsAvailableForCollect() ? State::Completed
             : IsOver(event)                ? State::Missed
                                            : State::InProgress,
             task.Progress, task.Target());
    if (task.TaskQuestRequirements.Type == "login") _goButton->setVisible(false); // there is nothing to do but wait
    SetRewards(task.Items, task.Points > 0 ? &event : nullptr, task.Points);
    _goButton->setText(Texts::GuideMeQuests());
    const auto log = [quest = task.TaskQuestRequirements](const char *metric) {
        RequestManager::LogMetric(metric, {{"type", quest.Type.toStdString()}, {"what", quest.What.toStdString()}});
    };
    _button->SetButtonActions([this, log, eventId = event.Id, taskId = task.Id] {
        GameManager::ClaimTasksEventTask(eventId, taskId, _button);
        log("tapTasksEventTaskClaimButton");
    });
    _goButton->SetButtonActions([log, quest = task.TaskQuestRequirements] {
        GameManager::GuideEventTask(quest);
        log("tapTasksEventTaskGuideMeButton");
    });
}

void UIEventRequirementTaskListing::Set(const GameEventExternalTask &task, const GameEvent &event) {
    using enum GameEventExternalTask::TaskStatus;
    WaitTogether(QString("task %1 of event %2").arg(task.Id).arg(event.Id), {_button, _goButton});
    const QString title = task.GetExternalTaskTitle(); // empty for tasks newer than the texts
    _title->setText(title.isEmpty() ? EventAppearance::TitleOf(event) : title);
    const bool isDone = task.Progress >= task.Requirement.Times;
    SetState({event.Id, task.Id},
             task.Status == Collected                                  ? State::Collected
             : task.Status != NotStarted && (isDone || !IsOver(event)) ? State::Completed
             : IsOver(event)                                           ? State::Missed
                                                                       : State::InProgress,
             task.Progress, task.Requirement.Times);
    SetRewards(task.Items, nullptr, 0);
    _button->setEnabled(isDone);
    _goButton->setText(Texts::DailyQuestStartButton());
    _button->SetButtonActions(
        [this, eventId = event.Id, taskId = task.Id] { GameManager::ClaimExternalTask(eventId, taskId, _button); });
    _goButton->SetButtonActions(
        [this, eventId = event.Id, taskId = task.Id] { GameManager::StartExternalTask(eventId, taskId, _goButton); });
}

#include "moc_UIEventRequirementTaskListing.cpp"
