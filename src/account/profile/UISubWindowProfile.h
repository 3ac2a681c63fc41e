// The first view of the profile: the player, and the menu of everything that can be changed.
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
