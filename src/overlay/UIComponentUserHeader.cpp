#include "overlay/UIComponentUserHeader.h"
#include "account/AccountDoors.h"
#include "account/AccountEvents.h"
#include "account/AccountManager.h"
#include "account/profile/ProfileContent.h"
#include "account/settings/UIModalSocialLinks.h"
#include "city/City.h"
#include "city/CityEvents.h"
#include "commanders/CommanderEvents.h"
#include "commanders/Hero.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "net/Response.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/ScreenManager.h"

void UIComponentUserHeader::Awake() {
    const auto onClick = [](Button *button, const char *metric, void (*open)()) {
        button->SetButtonActions([metric, open] {
            Overlay::LogMetric(metric);
            open();
        });
    };
    onClick(_vipButton, "tapVipButton", [] { StoreDoors::OpenVip(); });
    onClick(_powerButton, "openBuffsPage", AccountDoors::OpenBonuses);
    _avatarButton->SetButtonActions([] {
        Overlay::LogMetric("tapCityAvatar");
        GameManager::OpenProfile(PlayerProfileModal::Profile); // red dots there mark what needs attention
    });
    _vipText->setText("...");
    _powerText->setText("...");
}

void UIComponentUserHeader::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { UpdatePower(); }, Response::UpdatePower, InitUser, GameLoadingHasFinished);
    KeepFresh([this] { UpdateAvatar(); }, InitUser, OnRefreshUser, GameLoadingHasFinished);
    KeepFresh([this] { UpdateVIPStatus(); }, UpdateVipData, UpdateStorePacks, GameLoadingHasFinished);
    KeepFresh([this] { UpdateStamina(); }, OnRefreshPlayerStamina, UpdateHeroSkillPoints, GameLoadingHasFinished,
              Overlay::everySecond);
    KeepFresh([this] { HandleAccountNotification(); }, OnAccountUpdate, OnCityTilesLoaded, OnRefreshCity,
              UpdateSocialLinks, GameLoadingHasFinished);
}

void UIComponentUserHeader::UpdatePower() {
    const auto draw = [this](std::int64_t power) { _powerText->setText(Utils::FormatNumber(power)); };
    if (Game::m_User) power_.Show(Game::m_User->Id, Game::m_User->Power, draw);
}

void UIComponentUserHeader::UpdateAvatar() {
    if (!Game::m_User || Game::m_User->PlayerSide == PlayerSide::None || Game::m_User->Avatar == AvatarType::None)
        return;
    _avatarImage->setSprite(User::AvatarSprite(Game::m_User->PlayerSide, static_cast<int>(Game::m_User->Avatar)));
}

void UIComponentUserHeader::UpdateVIPStatus() {
    if (!Game::GameLoaded) return;
    _vipIcon->setGray(!Game::Store.VipState.IsActive);
    _shineEffect->setVisible(Game::Store.VipState.IsActive);
    if (!Game::Store.VipState.IsActive)
        shine_.StopAll();
    else if (shine_.IsIdle())
        shine_.Start(IShine());
    _vipText->setText(QString("VIP %1").arg(Game::Store.VipState.Level));
    const bool hasVipScreen = ScreenAsset::All().contains("VIP");
    _redDot->ToggleVisibility(hasVipScreen && Game::HasVipNews(), "", false);
}

Routine<> UIComponentUserHeader::IShine() {
    while (true) {
        co_await Overlay::UntilNextWiggle();
        co_await Tween(
            0.7, QEasingCurve::InOutQuad,
            [this](double t) { _shineEffect->setX((_shineEffect->parentItem()->width() + 40) * t - 24); },
            Overlay::wiggleStep);
    }
}

void UIComponentUserHeader::UpdateStamina() {
    const HeroHandler &handler = Game::HeroHandler;
    const int capacity = handler.Stamina.Capacity;
    _staminaProgressBar->setVisible(capacity > 0);
    // In whole percents, so that the screen isn't redrawn for invisible changes.
    if (capacity > 0) _staminaProgressBar->setFillAmount(handler.Stamina.Amount() * 100 / capacity / 100.0);
    if (handler.Hero.AvailableSkillPoints <= 0) {
        wobble_.StopAll();
    } else if (wobble_.IsIdle()) {
        wobble_.Start(StartHeroAnimation());
    }
}

void UIComponentUserHeader::HandleAccountNotification() {
    const bool isWaiting = GameManager::SocialLinksToCollect() > 0;
    _notification->SetHint(!isWaiting);
    _notification->ToggleVisibility(isWaiting || !AccountManager::IsLoggedIn(), "!", false);
}

// Wiggles the portrait once. UpdateStamina repeats this while the hero has unspent skill points.
Routine<> UIComponentUserHeader::StartHeroAnimation() {
    co_await Overlay::UntilNextWiggle();
    co_await Overlay::Wiggle(_avatarButton);
}

#include "moc_UIComponentUserHeader.cpp"
