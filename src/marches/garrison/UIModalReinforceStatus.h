// "Modal - Reinforce Status": shows how much room an ally's embassy has left before the player sends troops there.
#pragma once
#include "state/Positions.h"
#include "ui/controls/Button.h"
#include "ui/controls/ProgressBar.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UILoadingNote.h"

class UIModalReinforceStatus : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _ally)
    SCENE_REF(ProgressBar, _slider)
    SCENE_REF(Label, _errorMessage)
    SCENE_REF(UILoadingNote, _note)
    SCENE_REF(Button, _reinforce)
    SCENE_REF(Button, _cancel)

  public:
    void Set(GridPosition city, const QString &ally);

  protected:
    void Awake() override;
    void OnShow() override;

  private:
    void ShowEmbassy(Node embassy);

    GridPosition _coordinates;
    std::uint32_t _targetCapacity = 0; // free room in the ally's embassy
};
