// "Modal - Alliance Research Details": an alliance research and what its next level is waiting for: other researches,
// donations, an officer to start it, or time.
#pragma once
#include "alliances/research/UIComponentAllianceResearchDonate.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/TreeControl.h"

class UIModalAllianceResearchDetails : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(UITreeItemListing, _icon)
    SCENE_REF(Label, _description)
    SCENE_REF(Button, _recommendButton)
    SCENE_REF(QQuickItem, _requirementsPanel)
    SCENE_REF(RowRepeater, _requirements)
    SCENE_REF(UIComponentAllianceResearchDonate, _donate)
    SCENE_REF(UIComponentAllianceResearchResources, _start)
    SCENE_REF(UIComponentAllianceResearchBonuses, _bonuses)
    SCENE_REF(Countdown, _inProgress)

  public:
    static void Open(int type);
    void SetDetails(int type);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void RefreshView();
    void SetRequirements(const AllianceResearch &research);
    void SetProgress(bool isMaxed);

    int type_ = 0;
};
