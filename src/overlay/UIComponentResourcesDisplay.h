// The five resources of the city. The amounts are updated every second.
#pragma once
#include "platform/Component.h"
#include "ui/widgets/ResourceButton.h"

class UIComponentResourcesDisplay : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ResourceButton, _resource1Button)
    SCENE_REF(ResourceButton, _resource2Button)
    SCENE_REF(ResourceButton, _resource3Button)
    SCENE_REF(ResourceButton, _resource4Button)
    SCENE_REF(ResourceButton, _resource5Button)

  public:
    void UpdateResourcesDisplay();

  protected:
    void OnEnable() override;
};
