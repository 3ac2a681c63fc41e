#include "account/profile/UIModalPlayerAvatar.h"
#include "account/AccountEvents.h"
#include "account/AccountRequests.h"
#include "account/profile/ProfileContent.h"
#include "core/ChangeEvents.h"
#include "items/ItemEvents.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/OpenScreens.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;

static const ProfileContent content(PlayerProfileModal::PlayerAvatar, "Client/Account/UIModalPlayerAvatar.qml");

constexpr int firstVanity = 8, last = 9;

static Routine<Response> IChangeUserAvatar(int avatar) {
    const Response response = co_await RequestManager::ChangePlayerAvatar(avatar);
    if (response.IsOk()) {
        Game::m_User->SetUserAvatar(static_cast<AvatarType>(avatar));
        GameManager::OnRefreshUser();
    }
    co_return response;
}

// The item that unlocks a special portrait, if the player has it.
static std::optional<Item> FindVanityItem(int avatar) {
    for (const Item &item : Game::m_Items.GetMyItemsOfType<BaseItemVanityAvatar>()) {
        const auto &vanity = *item.As<BaseItemVanityAvatar>();
        if (vanity.Side == static_cast<int>(Game::m_User->PlayerSide) && vanity.AvatartId == avatar) return item;
    }
    return std::nullopt;
}

void UIPlayerAvatarListing::Set(int avatar) {
    const bool isVanity = avatar >= firstVanity, isAvailable = !isVanity || FindVanityItem(avatar);
    _playerAvatar->setSprite(isAvailable ? User::AvatarSprite(Game::m_User->PlayerSide, avatar) : "0_avatar_2");
    _playerAvatar->setGray(!isAvailable);
    _locked->setVisible(!isAvailable);
    _frameActive->setVisible(avatar == static_cast<int>(Game::m_User->Avatar));
    SetButtonActions([=, this] { OnChooseAvatar(avatar, isAvailable); });
}

void UIPlayerAvatarListing::OnChooseAvatar(int avatar, bool isAvailable) {
    if (Game::m_User->PlayerSide == PlayerSide::None && avatar > 1)
        return UINotification::ShowFailure(Texts::ChangePlayerSideWindowTitle(), Texts::UnlockMoreAvatarsInfo());
    if (!isAvailable)
        return UINotification::ShowFailure(Texts::AvatarLockedPopupTitle(), Texts::AvatarLockedPopupText());
    Ask(this, this, IChangeUserAvatar(avatar), [this](Node) {
        if (IsInFront(*this) && isVisible()) GameManager::OpenProfile(PlayerProfileModal::Profile);
    });
}

void UIModalPlayerAvatar::OnEnable() {
    using namespace GameManager;
    const auto show = [this] {
        _scroller->Fill<UIPlayerAvatarListing>(last, [](UIPlayerAvatarListing &tile, int i) { tile.Set(i + 1); });
    };
    KeepFresh(show, OnRefreshUser, OnRefreshPlayerSide, OnRefreshPlayerItems);
    ReturnToStart(*_scroller);
}

#include "moc_UIModalPlayerAvatar.cpp"
