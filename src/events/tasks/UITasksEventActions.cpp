#include "events/tasks/UITasksEventActions.h"
#include "core/ServerClock.h"
#include "events/UIEventPrizeChests.h"
#include "events/tasks/UIEventRequirementTaskListing.h"
#include "localization/ScriptLocalization.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/TabsControl.h"

static const EventContent content(EventType::Tasks, "Client/Events/UITasksEventActions.qml");
static const EventContent external(EventType::CrossPromo, "Client/Events/UICrossPromoActions.qml");

namespace Texts = ScriptLocalization;

static bool IsOpen(const GameEvent &event, int day) { return event.OpeningOfDay(day) <= Game::ServerNow(); }

void UITasksEventActions::Awake() {
    connect(_dayTabs, &TabsControl::chosen, this, [this](int tab) {
        selectedDay_ = tab + 1;
        if (const GameEvent *event = Game::FindEvent(eventId_)) SetDay(*event);
        ReturnToStart(*_tasks);
        ReturnToStart(*_lockedDetails);
    });
}

void UITasksEventActions::OnEnable() {
    selectedDay_ = 0;
    ReturnToStart(*_tasks);
    ReturnToStart(*_lockedDetails);
}

void UITasksEventActions::Set(const GameEvent &event) {
    eventId_ = event.Id;
    _prizesStatus->Set(event, "tapTasksEventPrizeClaimButton");
    if (selectedDay_ < 1)
        for (selectedDay_ = days; selectedDay_ > 1 && !IsOpen(event, selectedDay_);) --selectedDay_;
    SetTabs(event);
    SetDay(event);
}

void UITasksEventActions::SetTabs(const GameEvent &event) {
    QStringList names;
    for (int day = 1; day <= days; ++day) names += Texts::EventMilestone().replace("{VALUE}", QString::number(day));
    if (_dayTabs->tabs() != names) _dayTabs->SetTabs(names);
    for (int day = 1; day <= days; ++day) {
        const auto done = std::ranges::count_if(event.TasksEventTasks, [day](const TasksEventTask &task) {
            return task.Day == day && task.IsAvailableForCollect();
        });
        _dayTabs->SetBadge(day - 1, IsOpen(event, day) ? done : 0);
    }
    int open = days;
    while (open > 0 && !IsOpen(event, open)) --open;
    _dayTabs->SetOpen(open);
    _dayTabs->SetCurrent(selectedDay_ - 1);
}

void UITasksEventActions::SetDay(const GameEvent &event) {
    const bool isOpen = IsOpen(event, selectedDay_);
    _lockedDetails->setVisible(!isOpen);
    _tasks->setVisible(isOpen);
    std::vector<TasksEventTask> tasks;
    std::ranges::copy_if(event.TasksEventTasks, std::back_inserter(tasks),
                         [this](const TasksEventTask &task) { return task.Day == selectedDay_; });
    if (!isOpen) return SetPreview(event, tasks); // the hidden list keeps its rows, and so their tasks
    tasks_ = std::move(tasks);
    _timerText->Stop();
    _tasks->Fill<UIEventRequirementTaskListing>(KeysOf(tasks_, &TasksEventTask::Id),
                                                [this](UIEventRequirementTaskListing &row, int i) {
                                                    if (const GameEvent *shown = Game::FindEvent(eventId_))
                                                        row.Set(tasks_[static_cast<std::size_t>(i)], *shown);
                                                });
}

// Total rewards of a day that hasn't started yet.
void UITasksEventActions::SetPreview(const GameEvent &event, const std::vector<TasksEventTask> &tasks) {
    const QString text = event.IsWelcomeBackEvent ? Texts::ReturnTasksEventRewardsUnlockedIn()
                                                  : Texts::FiveDayTasksEventRewardsUnlockedIn();
    _unlockAtText->setText(QString(text).replace("{number}", QString::number(selectedDay_)));
    _timerText->CountTo(event.OpeningOfDay(selectedDay_), [this] {
        if (const GameEvent *opened = Game::FindEvent(eventId_)) Set(*opened);
    });
    int points = 0;
    OrderedMap<QString, std::uint64_t> items;
    for (const TasksEventTask &task : tasks) {
        points += task.Points;
        for (const ItemModel &item : task.Items) items[item.Id] += item.Amount;
    }
    _previewRewards->Fill<UIDisplayAmountItem>(
        items.size() + 1, [items, points, appearance = AppearanceOfPoints(event)](UIDisplayAmountItem &tile, int i) {
            if (i == 0) {
                tile.SetItem({}, points, appearance.icon);
                tile.SetTooltip(appearance.name, {});
            } else {
                const auto &[id, amount] = *(items.begin() + i - 1);
                tile.SetData(ItemModel{id, amount});
            }
        });
}

void UICrossPromoActions::OnEnable() { ReturnToStart(*_tasks); }

void UICrossPromoActions::Set(const GameEvent &event) {
    tasks_ = event.SoloDetails ? event.SoloDetails->CrossPromoExternalTasks : std::vector<GameEventExternalTask>();
    _tasks->Fill<UIEventRequirementTaskListing>(tasks_.size(),
                                                [this, id = event.Id](UIEventRequirementTaskListing &row, int i) {
                                                    if (const GameEvent *shown = Game::FindEvent(id))
                                                        row.Set(tasks_[static_cast<std::size_t>(i)], *shown);
                                                });
}

#include "moc_UITasksEventActions.cpp"
