// A rank to choose among others: the chosen one has a check mark, the others are darkened.
#pragma once
#include "platform/Component.h"

class UIRankDisplay : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _check)
    SCENE_REF(QQuickItem, _darkOverlay)

  public:
    void SetSelected() { Show(true); }
    void SetNormal() { Show(false); }

  private:
    void Show(bool isSelected) {
        _check->setVisible(isSelected);
        _darkOverlay->setVisible(!isSelected);
    }
};
