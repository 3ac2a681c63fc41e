// One kind of wounded troops: how many there are to choose from, and how many are chosen. Drawn by
// InjuredTroopButton.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

class UIInjuredTroopButton : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, troopRemainingAmount)
    SCENE_REF(Label, troopSelectedAmount)
    SCENE_REF(Label, troopName)
    SCENE_REF(Image, troopIcon)

  public:
    void Set(std::uint32_t totalAmount, std::uint32_t selectedAmount, std::uint32_t tier, std::uint32_t type,
             const QString &name, const QString &iconName);
    void UpdateAmounts(std::uint32_t selectedAmount) { UpdateAmounts(selectedAmount, totalAmount_); }
    void UpdateAmounts(std::uint32_t selectedAmount, std::uint32_t totalAmount);

    std::uint32_t Tier() const { return tier_; }
    std::uint32_t Type() const { return type_; }

  private:
    std::uint32_t totalAmount_ = 0, tier_ = 0, type_ = 0;
};
