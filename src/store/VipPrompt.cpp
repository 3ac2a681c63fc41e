#include "store/VipPrompt.h"
#include "items/supplies/UIWindowSpecificInventory.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"

void GameManager::OpenActivateVip(std::function<void()> onDecline) {
    const auto showItems = [] {
        ScreenManager::Instance()->OpenScreen<UIWindowSpecificInventory>(
            "Specific Inventory", [](UIWindowSpecificInventory &window) { window.SetAsVipItems("vipTime"); }, false);
    };
    UIWindowGeneralPopup::ShowGeneralWithCustomButtons(
        showItems, onDecline ? std::move(onDecline) : [] {}, ScriptLocalization::VipInactivePopupTitle(),
        ScriptLocalization::VipInactivePopupText(), ScriptLocalization::VipActivateButton(),
        ScriptLocalization::Cancel());
}
