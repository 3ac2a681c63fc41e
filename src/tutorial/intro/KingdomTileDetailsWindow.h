// Whose castle it is that the opening's armies stand before, with the button that sends them on.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/widgets/UIComponentModalInfo.h"

class KingdomTileDetailsWindow : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, titleLabel)
    SCENE_REF(UIComponentModalInfo, powerLabel)   // the owner
    SCENE_REF(UIComponentModalInfo, kingdomLabel) // his alliance
    SCENE_REF(Button, attackButton)

  public:
    void ShowModal() { setVisible(true); }

  protected:
    void Awake() override;
    void OnEnable() override;
};
