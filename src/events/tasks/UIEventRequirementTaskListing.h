// A task of an event: progress, reward, and a button that leads to the task or claims the reward. Drawn by
// EventTaskRow.qml.
#pragma once
#include "events/GameEvent.h"
#include "items/UIDisplayAmountItem.h"
#include "platform/Component.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"

class UIEventRequirementTaskListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(ProgressBar, _bar)
    SCENE_REF(Label, _progress)
    SCENE_REF(RowRepeater, _taskRewardsHolder)
    SCENE_REF(Button, _button)   // claims the reward
    SCENE_REF(Button, _goButton) // leads to where it is done
    SCENE_REF(QQuickItem, _claimedStatus)

  public:
    void Set(const TasksEventTask &task, const GameEvent &event);
    void Set(const GameEventExternalTask &task, const GameEvent &event);

  signals:
    void jumped(); // when the task shown is done, or its reward is collected

  private:
    enum class State { InProgress, Missed, Completed, Collected };
    void SetState(std::pair<int, int> task, State state, std::int64_t progress, std::int64_t target);
    void SetRewards(const std::vector<ItemModel> &items, const GameEvent *pointsOf, int points);

    std::pair<int, int> task_; // the ids of the event and the task shown
    State state_ = State::InProgress;
};

// The points of a tasks event have a name and a picture for each season.
struct TaskPointsAppearance {
    QString name, icon;
};
TaskPointsAppearance AppearanceOfPoints(const GameEvent &event);
