// The panel of the university: the running research, and the four trees of what can be researched.
#pragma once
#include "items/speedups/UIComponentTimerProgress.h"
#include "research/ResearchTypes.h"
#include "ui/widgets/TabsControl.h"
#include "ui/widgets/TreeControl.h"

class UIWindowCollege : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(TabsControl, _tabs)
    SCENE_REF(UIComponentTimerProgress, _timerProgress)
    SCENE_REF(TreeControl, _tree)

  public:
    void SetTab(ResearchTypes::Category category); // kept when the window opens again
    void Show(int research);                       // scrolls to it and points at it

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowTree();
    Routine<> IPointAt(int research);
    void Refresh();
    void OnTap(int research);

    ResearchTypes::Category _viewType = ResearchTypes::Category::Economy;
    int shown_ = ResearchTypes::None; // to scroll to
};
