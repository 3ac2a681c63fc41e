// "Window - Alliance Research": the research of the player's alliance, as three trees.
#pragma once
#include "alliances/research/AllianceResearch.h"
#include "items/speedups/UIComponentTimerProgress.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/TabsControl.h"
#include "ui/widgets/TreeControl.h"

class UIWindowAllianceResearch : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(UIComponentTimerProgress, _timerProgress)
    SCENE_REF(Label, _todayPoints)
    SCENE_REF(Countdown, _dailyReset)
    SCENE_REF(TabsControl, _tabs)
    SCENE_REF(TreeControl, _tree)
    SCENE_REF(Button, _expertiseInfoButton)

  public:
    using Tree = AllianceResearch::ResearchType;

    static void Open(Tree tab); // None: the last one shown
    void SetTab(Tree tab);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowTree();
    void SetView();
    void CountToMidnight();
    void OnTap(int type);

    Tree _viewType = Tree::Economy;
};
