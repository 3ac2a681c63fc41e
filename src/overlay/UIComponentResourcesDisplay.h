// The five resources of the city. The amounts are updated every second, and run up to what troops have brought.
#pragma once
#include "platform/Component.h"
#include "ui/celebration/RunningNumber.h"
#include "ui/widgets/ResourceButton.h"

class UIComponentResourcesDisplay : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ResourceButton, _resource1Button)
    SCENE_REF(ResourceButton, _resource2Button)
    SCENE_REF(ResourceButton, _resource3Button)
    SCENE_REF(ResourceButton, _resource4Button)
    SCENE_REF(ResourceButton, _resource5Button)

  protected:
    void OnEnable() override;

  private:
    void Show(bool isGain);
    RunningNumber amounts_[5];
};
