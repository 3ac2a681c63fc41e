// What the profile opens with: the player, and the doors to all that can be changed about them.
#pragma once
#include "account/profile/UIPlayerHeader.h"
#include "ui/widgets/MenuDoor.h"

class UISubWindowProfile : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIPlayerHeader, _header)
    SCENE_REF(Button, _changeAvatarButton)
    SCENE_REF(Button, _changeCountryButton)
    SCENE_REF(QQuickFlickable, _scroller)
    SCENE_REF(RowRepeater, _ownDoors)
    SCENE_REF(RowRepeater, _settingsDoors)

  protected:
    void Awake() override;
    void OnEnable() override;
};
