// Belongs to something that covers the screen while it waits for a reply: explains why nothing happens if that is late,
// and offers a new session, which shows whether the command took effect. Drawn by LateNote.qml, below the spinner.
#pragma once
#include "platform/Component.h"
#include "platform/Lazy.h"

class UILateNote : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF_LAZY(QQuickItem, _explanation)

  public:
    Q_INVOKABLE void Reconnect();

  protected:
    void OnEnable() override;
    void OnDisable() override { _explanation.SetVisible(false); }
};
