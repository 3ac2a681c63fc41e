#include "overlay/UICollectGoldButton.h"
#include "account/PlayerAccount.h"
#include "city/City.h"
#include "city/scene/CityGuides.h"
#include "core/ServerClock.h"
#include "core/utils/Extensions.h"
#include "ui/framework/OverlayActions.h"

void UICollectGoldButton::Awake() {
    _button->SetButtonActions([] {
        Overlay::LogMetric("tapOnFreeGoldMine");
        GameManager::OpenBuilding(BuildingsTypes::GOLD_MINE);
    });
}

void UICollectGoldButton::OnEnable() {
    KeepFresh([this] { UpdateCollectGoldTimer(); }, Overlay::everySecond, GameManager::UpdateFriendsGold);
}

void UICollectGoldButton::UpdateCollectGoldTimer() {
    DateTime end;
    for (const FBGoldReceived &gift : Game::Account.fbGoldReceived)
        if (!gift.IsCollected) end = std::max(end, gift.ExpireTime);
    const auto left = std::chrono::duration<double>(end - Game::ServerNow()).count();
    const bool isOpen =
        left > 0 && static_cast<std::uint32_t>(Game::Account.FBGoldCollectedCount) < Game::GoldCollectLimit();
    ShowButton(isOpen);
    if (isOpen) timer->setText(Overlay::FormatCompactTime(left));
}

#include "moc_UICollectGoldButton.cpp"
