#include "account/profile/UIWindowPlayerProfile.h"
#include "account/profile/PlayerProfileSection.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Window - Player Profile", "Client/Account/UIWindowPlayerProfile.qml");

void UIWindowPlayerProfile::Open(int userId) {
    ScreenManager::Instance()->OpenScreen<UIWindowPlayerProfile>(
        "Window - Player Profile", [userId](UIWindowPlayerProfile &window) { window.Set(userId); });
}

QString UIWindowPlayerProfile::FileOf(int kind) const {
    return kind == Home() ? "Client/Account/PlayerProfileSection.qml" : UIWindowUserProfile::FileOf(kind);
}

void UIWindowPlayerProfile::Set(int userId) { userId_ = userId == Game::m_User->Id ? 0 : userId; }

void UIWindowPlayerProfile::OnShow() {
    isNew_ = true;
    UIWindowUserProfile::OnShow();
}

void UIWindowPlayerProfile::OnClosed() {
    UIWindowUserProfile::OnClosed();
    userId_ = 0;
}

void UIWindowPlayerProfile::Prepare(Component &panel, int kind) {
    if (kind == Home() && std::exchange(isNew_, false)) static_cast<PlayerProfileSection &>(panel).Set(userId_);
}

#include "moc_UIWindowPlayerProfile.cpp"
