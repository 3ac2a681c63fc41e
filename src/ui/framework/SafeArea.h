// Fills its parent, except for what notches and system bars cover.
#pragma once
#include "platform/Component.h"

class SafeArea : public Component {
    Q_OBJECT
    QML_ELEMENT

  public:
    void componentComplete() override;
};
