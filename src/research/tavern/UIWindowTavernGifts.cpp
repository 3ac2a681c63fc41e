#include "research/tavern/UIWindowTavernGifts.h"
#include "items/ItemEvents.h"
#include "items/ItemRewards.h"
#include "research/ResearchDoors.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Tavern Gifts", "Client/Research/UIWindowTavernGifts.qml");

void ResearchDoors::ShowTavernGifts(const std::vector<ItemModel> &rewards) {
    if (rewards.empty()) return;
    ScreenManager::Instance()->OpenScreen<UIWindowTavernGifts>(
        "Modal - Tavern Gifts", [=](UIWindowTavernGifts &window) { window.SetupRewards(rewards, false); });
}

void UIWindowTavernGifts::Awake() {
    _collectButton->SetButtonActions([this] { ScreenManager::Instance()->Hide(this); });
}

void UIWindowTavernGifts::SetupRewards(const std::vector<ItemModel> &rewards, bool showTavernOnHide) {
    ShowTavernOnHide = showTavernOnHide;
    rewards_.insert(rewards_.end(), rewards.begin(), rewards.end());
    ItemRewards::Show(*_rewardsScrollRect, rewards_);
    _rewardsScrollRect->positionViewAtBeginning();
    if (IsShown()) _rewardsScrollRect->FlyIn();
}

void UIWindowTavernGifts::OnHide() {
    _glory->End();
    rewards_.clear();
    if (ShowTavernOnHide) GameManager::OnHideTavernRewards();
}

#include "moc_UIWindowTavernGifts.cpp"
