// Choice of the player's portrait, among those of their side. Two of them need special items.
#pragma once
#include "items/ItemsHandler.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"

// Drawn by AvatarTile.qml.
class UIPlayerAvatarListing : public Button {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _playerAvatar)
    SCENE_REF(QQuickItem, _frameActive)
    SCENE_REF(QQuickItem, _locked)

  public:
    using Button::Button;
    void Set(int avatar);

  private:
    void OnChooseAvatar(int avatar, bool isAvailable);
};

class UIModalPlayerAvatar : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollGrid, _scroller)

  protected:
    void OnEnable() override;
};
