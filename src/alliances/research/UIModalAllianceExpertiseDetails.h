// "Modal - Alliance Expertise Details": a temporary bonus of the alliance. Members donate until the bar is full, an
// officer activates it, and a cooldown follows.
#pragma once
#include "alliances/research/UIComponentAllianceResearchDonate.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "ui/controls/Toggle.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/TreeControl.h"

class UIModalAllianceExpertiseDetails : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(UITreeItemListing, _icon)
    SCENE_REF(Label, _description)
    SCENE_REF(Button, _recommendButton)
    SCENE_REF(Button, _infoButton)
    SCENE_REF(UIComponentDynamicValuesRow, _bonus)
    SCENE_REF(UIComponentDynamicValuesRow, _duration)
    SCENE_REF(QQuickItem, _requirementsPanel)
    SCENE_REF(UIComponentDynamicValuesRow, _requirement)
    SCENE_REF(UIComponentAllianceResearchDonate, _donate)
    SCENE_REF(QQuickItem, _activation)
    SCENE_REF(RowRepeater, _costs)
    SCENE_REF(QQuickItem, _resourceSelector)
    SCENE_REF(RowRepeater, _resources)
    SCENE_REF(Button, _activateButton)
    SCENE_REF(Countdown, _timeLeft)

  public:
    static void Open(int type);
    void Set(int type);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    const AllianceResearch *Research() const { return Game::AllianceResearchDefinitions.Find(type_); }
    void Refresh();
    void RefreshActiveState(const AllianceResearch &research);
    void ShowResources();
    void ShowTimeLeft(const AllianceResearch &research);
    void OnActivate();
    void ShowWhyNotActivated();
    bool MustSelectResource() const;

    int type_ = 0;
    int _selectedResource = 0; // for expertises that apply to one resource
    bool hasEnoughResources_ = false;
};
