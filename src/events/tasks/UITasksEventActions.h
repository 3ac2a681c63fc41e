// Five days of tasks: each day opens at midnight UTC, and completed tasks open the chests above. Drawn by
// UITasksEventActions.qml.
#pragma once
#include "events/EventContent.h"
#include "ui/widgets/Countdown.h"

class RowRepeater;
class ScrollArea;
class ScrollList;
class TabsControl;
class UIEventPrizeChests;

class UITasksEventActions : public EventPanel {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIEventPrizeChests, _prizesStatus)
    SCENE_REF(TabsControl, _dayTabs)
    SCENE_REF(ScrollList, _tasks)
    SCENE_REF(ScrollArea, _lockedDetails) // shown for a day that hasn't started yet
    SCENE_REF(Label, _unlockAtText)
    SCENE_REF(Countdown, _timerText)
    SCENE_REF(RowRepeater, _previewRewards)

  public:
    static constexpr int days = 5;

    void Set(const GameEvent &event) override;

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void SetTabs(const GameEvent &event);
    void SetDay(const GameEvent &event);
    void SetPreview(const GameEvent &event, const std::vector<TasksEventTask> &tasks);

    int eventId_ = 0;
    int selectedDay_ = 0; // from 1; 0 for the latest that is open
    std::vector<TasksEventTask> tasks_;
};

// Tasks in another game, for rewards in this one.
class UICrossPromoActions : public EventPanel {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _tasks)

  public:
    void Set(const GameEvent &event) override;

  protected:
    void OnEnable() override;

  private:
    std::vector<GameEventExternalTask> tasks_;
};
