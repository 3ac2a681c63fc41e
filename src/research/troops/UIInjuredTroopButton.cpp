#include "research/troops/UIInjuredTroopButton.h"
#include "localization/Format.h"

void UIInjuredTroopButton::Set(std::uint32_t totalAmount, std::uint32_t selectedAmount, std::uint32_t tier,
                               std::uint32_t type, const QString &name, const QString &iconName) {
    tier_ = tier;
    type_ = type;
    troopIcon->setSprite(iconName);
    troopName->setText(name);
    UpdateAmounts(selectedAmount, totalAmount);
}

void UIInjuredTroopButton::UpdateAmounts(std::uint32_t selectedAmount, std::uint32_t totalAmount) {
    totalAmount_ = totalAmount;
    troopSelectedAmount->setText(Utils::FormatNumber(selectedAmount));
    troopRemainingAmount->setText(Utils::FormatNumber(totalAmount - std::min(selectedAmount, totalAmount)));
}

#include "moc_UIInjuredTroopButton.cpp"
