#include "account/profile/UIWindowPlayerProfile.h"
#include "account/AccountRequests.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"

static const ScreenAsset asset("Window - Player Profile", "Client/Account/UIWindowPlayerProfile.qml");

static std::optional<PlayerProfile> guest;

const PlayerProfile *UIWindowPlayerProfile::Shown() {
    return IsGuest ? (guest ? &*guest : nullptr) : &Game::m_User->PlayerProfile;
}

void UIWindowPlayerProfile::Open(int userId) {
    ScreenManager::Instance()->OpenScreen<UIWindowPlayerProfile>(
        "Window - Player Profile", [userId](UIWindowPlayerProfile &window) { window.Set(userId); });
}

QString UIWindowPlayerProfile::FileOf(int kind) const {
    return kind == Home() ? "Client/Account/PlayerProfileSection.qml" : UIWindowUserProfile::FileOf(kind);
}

void UIWindowPlayerProfile::Set(int userId) {
    _userId = userId == Game::m_User->Id ? 0 : userId;
    if (!IsShown() || !isVisible()) return;
    SetWindowContentType(PlayerProfileModal::Profile);
    Load();
}

void UIWindowPlayerProfile::OnShow() {
    Load();
    UIWindowUserProfile::OnShow();
}

void UIWindowPlayerProfile::OnClosed() {
    UIWindowUserProfile::OnClosed();
    _userId = 0;
}

void UIWindowPlayerProfile::Load() {
    IsGuest = _userId != 0;
    guest.reset();
    if (IsGuest) Ask(this, nullptr, IGetPublicProfile(this, _userId));
    OnShown();
}

// Who closes the window or looks at somebody else meanwhile is not told of this one any more.
Routine<Response> UIWindowPlayerProfile::IGetPublicProfile(QPointer<UIWindowPlayerProfile> window, int userId) {
    const Response response = co_await RequestManager::GetPublicProfile(userId);
    if (!window || window->_userId != userId) co_return response;
    if (response.IsOk()) {
        guest.emplace().Read(response.Message());
        OnShown();
    } else {
        window->Close();
    }
    co_return response;
}

#include "moc_UIWindowPlayerProfile.cpp"
