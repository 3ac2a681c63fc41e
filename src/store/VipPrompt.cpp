#include "store/VipPrompt.h"
#include "items/ItemDoors.h"
#include "localization/ScriptLocalization.h"
#include "store/PlayerStore.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"

bool GameManager::HasVipPrivilege(bool VipLevel::*privilege) {
    const VipLevel *level = Game::VIPLevels.Find(Game::Store.VipState.Level);
    return level && level->*privilege;
}

void GameManager::DoForVip(bool VipLevel::*privilege, const std::function<void()> &action) {
    if (!HasVipPrivilege(privilege))
        ShowGeneralModal(ScriptLocalization::VipDialogTitle(), ScriptLocalization::CollectAllQuestsButtonDescription());
    else if (Game::Store.VipState.IsActive)
        action();
    else
        LaunchActivateVIPWindow();
}

void GameManager::OpenActivateVip(std::function<void()> onDecline) {
    UIWindowGeneralPopup::ShowGeneralWithCustomButtons(
        [] { ItemDoors::OpenVipItems("vipTime"); }, onDecline ? std::move(onDecline) : [] {},
        ScriptLocalization::VipInactivePopupTitle(), ScriptLocalization::VipInactivePopupText(),
        ScriptLocalization::VipActivateButton(), ScriptLocalization::Cancel());
}
