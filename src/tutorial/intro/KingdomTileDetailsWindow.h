// Shows who owns the castle in the intro, with the button that starts the attack.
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
    SCENE_REF(UIComponentModalInfo, kingdomLabel) // the owner's alliance
    SCENE_REF(Button, attackButton)

  public:
    void ShowModal() { setVisible(true); }

  protected:
    void Awake() override;
    void OnEnable() override;
};
