// Who a player is: portrait, name, side, and the name to take along. Drawn by PlayerHeader.qml.
#pragma once
#include "platform/Component.h"
#include "state/PlayerProfile.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

class UIPlayerHeader : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _name)
    SCENE_REF(Image, _avatar)
    SCENE_REF(Image, _sideFlag)
    SCENE_REF(Image, _countryFlag)
    SCENE_REF(Button, _nameButton) // copies it, as the other does
    SCENE_REF(Button, _copyButton)

  public:
    void Set(const PlayerProfile &profile);

  protected:
    void Awake() override;
};
