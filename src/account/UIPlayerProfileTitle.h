// An honorary or mocking title that the king of a kingdom has given to a player. Drawn by PlayerTitle.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

class UIPlayerProfileTitle : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _name)
    SCENE_REF(Image, _icon)

  public:
    void Set(int realKingdomId, int titleId);
};
