// The five resources of the city. The amounts are updated every second, and run up to what troops have brought, or the
// city has produced while the player was away.
#pragma once
#include "platform/Component.h"
#include "platform/Json.h"
#include "ui/celebration/RunningNumber.h"
#include "ui/widgets/ResourceButton.h"
#include <array>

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
    std::array<ResourceButton *, 5> Buttons() const {
        return {_resource1Button, _resource2Button, _resource3Button, _resource4Button, _resource5Button};
    }
    void Show(bool isGain);
    void Show(std::size_t slot, std::int64_t amount, bool isGain);
    Routine<> IShowHarvest(Node known);

    RunningNumber amounts_[5];
    bool isWaiting_ = false; // until the player can see them run up
};
