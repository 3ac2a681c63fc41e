// A player's portrait, name, side and country, with buttons that copy the name. Drawn by PlayerHeader.qml.
#pragma once
#include "platform/Component.h"
#include "state/PlayerProfile.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

class UIPlayerHeader : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _city) // behind the name, in the colours of the player's side
    SCENE_REF(Label, _name)
    SCENE_REF(Image, _avatar)
    SCENE_REF(Image, _sideFlag)
    SCENE_REF(Image, _countryFlag)
    SCENE_REF(Button, _nameButton) // copies the name, like _copyButton
    SCENE_REF(Button, _copyButton)

  public:
    void Set(const PlayerProfile &profile);

  protected:
    void Awake() override;
};
