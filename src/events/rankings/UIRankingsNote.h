// What stands in the place of a ranking: that it is awaited, or that there is none to be seen, with the way to ask
// again. Drawn by RankingsNote.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"

class UIRankingsNote : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _waiting)
    SCENE_REF(QQuickItem, _none)
    SCENE_REF(Button, _againButton)

  public:
    void ShowWaiting();
    void ShowCount(std::size_t rows, std::function<void()> askAgain);
};
