#include "account/profile/UIWindowUserProfile.h"
#include "account/profile/UIWindowPlayerProfile.h"
#include "core/RemoteConfigManager.h"
#include "core/utils/Constants.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset(Constants::WINDOW_USER_PROFILE, "Client/Account/UIWindowUserProfile.qml");

namespace Texts = ScriptLocalization;
using enum PlayerProfileModal;

static QString TitleOf(PlayerProfileModal type) {
    switch (type) {
    case Account:
        return Texts::ProfileAccount();
    case Options:
        return Texts::GameOptionsMenu();
    case About:
        return Texts::ProfileAbout();
    case PlayerAvatar:
        return Texts::ProfileAvatar();
    case PlayerName:
        return Texts::playerRenameItemName();
    case Faq:
        return Texts::ScreenSupportTitle();
    case Referral:
        return Texts::InviteFriends();
    case SocialLinks:
        return Texts::ProfileSocialLinks();
    case RedeemCoupon:
        return Texts::RedeemCode();
    case PushNotifications:
        return Texts::PushNotifications();
    case BlockedUsers:
        return Texts::BlockedUsers();
    case Profile:
        break;
    }
    return Texts::UserProfile();
}

void GameManager::OpenProfile(PlayerProfileModal view) {
    ScreenManager::Instance()->OpenScreen<UIWindowUserProfile>(
        RemoteConfigManager::PlayerProfileEnabled ? Constants::WINDOW_PLAYER_PROFILE : Constants::WINDOW_USER_PROFILE,
        [view](UIWindowUserProfile &window) {
            if (auto *profile = dynamic_cast<UIWindowPlayerProfile *>(&window)) profile->Set(0);
            window.SetWindowContentType(view);
        });
}

void UIWindowUserProfile::Awake() {
    connect(_backButton, &Button::clicked, this, &UIWindowUserProfile::GoBack); // the back key clicks it too
}

void UIWindowUserProfile::OnShow() {
    _panels.Hide(); // one that is still seen begins anew
    InstantiateOrEnable();
}

void UIWindowUserProfile::OnAnimationOutEnd() {
    SimpleTweenScreen::OnAnimationOutEnd();
    _panels.Hide();
    // Behind another screen it waits, to come back where the player was.
    if (!std::ranges::count(screenManager->Breadcrumbs(), this)) _windowTypes.clear();
}

QString UIWindowUserProfile::FileOf(PlayerProfileModal type) const {
    return type == Profile ? HomeFile() : ProfileContent::FileOf(type);
}

void UIWindowUserProfile::SetWindowContentType(PlayerProfileModal type) {
    if (FileOf(type).isEmpty()) return GameManager::ShowComingSoonNotification();
    if (_windowTypes.empty()) _windowTypes.push_back(Profile);
    if (const auto passed = std::ranges::find(_windowTypes, type); passed != _windowTypes.end())
        _windowTypes.erase(passed, _windowTypes.end()); // no step on the way back twice
    _windowTypes.push_back(type);
    if (IsShown() && isVisible()) InstantiateOrEnable();
}

void UIWindowUserProfile::InstantiateOrEnable() {
    if (_windowTypes.empty()) _windowTypes = {Profile};
    const PlayerProfileModal type = _windowTypes.back();
    _windowName->setText(TitleOf(type));
    _backButton->setVisible(_windowTypes.size() > 1);
    keepsSession = IsAccountEnabled(); // signing in leads out of the game and back
    _panels.Show(*_windowHolder, FileOf(type));
}

void UIWindowUserProfile::GoBack() {
    _windowTypes.pop_back();
    InstantiateOrEnable();
}

#include "moc_UIWindowUserProfile.cpp"
