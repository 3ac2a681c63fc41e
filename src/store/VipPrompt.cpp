#include "store/VipPrompt.h"
#include "items/ItemDoors.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"

void GameManager::OpenActivateVip(std::function<void()> onDecline) {
    UIWindowGeneralPopup::ShowGeneralWithCustomButtons(
        [] { ItemDoors::OpenVipItems("vipTime"); }, onDecline ? std::move(onDecline) : [] {},
        ScriptLocalization::VipInactivePopupTitle(), ScriptLocalization::VipInactivePopupText(),
        ScriptLocalization::VipActivateButton(), ScriptLocalization::Cancel());
}
