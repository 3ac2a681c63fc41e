#include "store/VipPrompt.h"
#include "items/ItemDoors.h"
#include "localization/ScriptLocalization.h"
#include "store/PlayerStore.h"
#include "store/StoreDoors.h"
#include "ui/notices/UIWindowGeneralPopup.h"

bool GameManager::HasVipPrivilege(bool VipLevel::*privilege) {
    const VipLevel *level = Game::VIPLevels.Find(Game::Store.VipState.Level);
    return level && level->*privilege;
}

std::int64_t GameManager::MissingVipPoints(std::uint32_t level) {
    const VIPState &vip = Game::Store.VipState;
    std::int64_t missing = -std::int64_t{vip.Points};
    for (const auto &[number, definition] : Game::VIPLevels)
        if (number > vip.Level && number <= level) missing += definition.PointsNedeed;
    return missing;
}

void GameManager::DoForVip(bool VipLevel::*privilege, const std::function<void()> &action) {
    if (HasVipPrivilege(privilege)) return Game::Store.VipState.IsActive ? action() : LaunchActivateVIPWindow();
    using namespace ScriptLocalization;
    const auto first =
        std::ranges::find_if(Game::VIPLevels, [=](const auto &level) { return level.second.*privilege; });
    if (first == Game::VIPLevels.end()) return ShowGeneralModal(VipDialogTitle(), CollectAllQuestsButtonDescription());
    const int level = static_cast<int>(first->first);
    UIWindowGeneralPopup::Confirm(
        VipDialogProgressBar().replace("{LEVEL}", QString::number(level)), CollectAllQuestsButtonDescription(),
        [level] { StoreDoors::OpenVip(level); }, {}, GuideMeQuests());
}

void GameManager::OpenActivateVip(std::function<void()> onDecline) {
    UIWindowGeneralPopup::ShowGeneralWithCustomButtons(
        [] { ItemDoors::OpenVipItems("vipTime"); }, onDecline ? std::move(onDecline) : [] {},
        ScriptLocalization::VipInactivePopupTitle(), ScriptLocalization::VipInactivePopupText(),
        ScriptLocalization::VipActivateButton(), ScriptLocalization::Cancel());
}
