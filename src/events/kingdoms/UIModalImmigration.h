// Moves the city to another kingdom permanently. Shows the requirements and the cost.
#pragma once
#include "events/kingdoms/ImmigrationKingdom.h"
#include "ui/controls/Button.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/widgets/UIComponentModalInfo.h"

class UIModalImmigration : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(UIComponentModalInfo, _headquarterRequirement)
    SCENE_REF(UIComponentModalInfo, _marchesRequirement)
    SCENE_REF(UIComponentModalInfo, _allianceMemberRequirement)
    SCENE_REF(UIComponentModalInfo, _vaultCapacityRequirement)
    SCENE_REF(UIComponentModalInfo, _immigrationRequirement)
    SCENE_REF(Label, _costDescription)
    SCENE_REF(Label, _playerPassportsCount)
    SCENE_REF(Button, _immigrateButton)
    SCENE_REF(Label, _immigrateCost)
    SCENE_REF(UILoadingNote, _note)

  public:
    static void Open(const ImmigrationKingdom &kingdom);
    static void ShowOver(); // tells the player that the event has ended
    static QString NameOf(const ImmigrationKingdom &kingdom);

  protected:
    void OnEnable() override;
    void OnDisable() override { second_.Stop(); }

  private:
    void CloseAtEnd();
    void Set(const ImmigrationKingdom &kingdom);
    void SetConditions(Node terms);
    void ShowConditions();
    void ShowPassports();
    void Immigrate();

    int kingdomId_ = 0, cost_ = 0;
    bool isNew_ = false; // hasn't moved to another kingdom yet
    FrameLoop::Ticker second_;
};
