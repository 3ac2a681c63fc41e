// An item for texts and controls: it fills its parent, except for the edges that notches and system bars cover.
#pragma once
#include "platform/Component.h"

class SafeArea : public Component {
    Q_OBJECT
    QML_ELEMENT

  public:
    void componentComplete() override;
};
