// Menu of everything that players can set up or look up about themselves. For a new entry, add a line to the table in
// the .cpp file.
#pragma once
#include "ui/widgets/MenuDoor.h"

class UITabContentSettings : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickFlickable, _scroller)
    SCENE_REF(RowRepeater, _doors)
    SCENE_REF(QQuickItem, _webShopToken) // shown if there is a web shop

  public:
    static std::span<const MenuDoor> Doors();

  protected:
    void OnEnable() override;
};
