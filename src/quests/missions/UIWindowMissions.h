// "Window - Missions": all quests and tasks outside the chapter book. One tab for the city's quests, one for the daily
// tasks, and one for each type of time-based quests.
#pragma once
#include "items/ItemsHandler.h"
#include "items/speedups/UIComponentTimerProgress.h"
#include "quests/TimeBasedQuests.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/TabsControl.h"
#include <set>

class UIWindowMissions : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _titleText)
    SCENE_REF(TabsControl, _tabs)
    SCENE_REF(QQuickItem, _dailyTasksStatus)
    SCENE_REF(UIComponentTimerProgress, _timerProgress)
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(Label, _noMissionsText)
    SCENE_REF(Countdown, _refreshStatus)
    SCENE_REF(Button, _refreshButton)
    SCENE_REF(Button, _collectAllButton)

  public:
    enum class MissionsTab { Town, DailyTasks, Commander, Alliance, Vip };

    void ForceAndSetTab(MissionsTab tab);

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnClosed() override;

  private:
    std::optional<TimeBasedQuestType> QuestType() const; // none on the first two tabs
    void Choose(MissionsTab tab);
    void Set();
    void SetMissions();
    void SetTownMissions();
    void SetFooter();
    void SetRedDots();
    void CollectAllMissions();
    void RefreshMissions();

    MissionsTab _selectedTab = MissionsTab::Town;
    bool wantsVip_ = false;
    std::set<int> expanded_; // city quests; 0 for the recommended one
};
