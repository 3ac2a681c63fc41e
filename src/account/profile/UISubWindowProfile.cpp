#include "account/profile/UISubWindowProfile.h"
#include "account/AccountEvents.h"
#include "account/profile/OwnProfile.h"
#include "account/profile/ProfileContent.h"
#include "account/profile/UITabContentSettings.h"
#include "city/City.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"

namespace Texts = ScriptLocalization;

static const ProfileContent content(PlayerProfileModal::Profile, "Client/Account/UISubWindowProfile.qml");

using namespace OwnProfile;

static const MenuDoor doors[] = {
    {"profile_menu_name", Texts::ChangeName, ChangeName},
    {"profile_menu_avatar", Texts::ProfileAvatar, ChangeAvatar},
    {"change_player_side", Texts::ChangePlayerSideWindowTitle, ChangeSide},
};

void UISubWindowProfile::Awake() {
    _changeAvatarButton->SetButtonActions(ChangeAvatar);
    _changeCountryButton->SetButtonActions(ChangeCountry);
}

void UISubWindowProfile::OnEnable() {
    using namespace GameManager;
    ReturnToStart(*_scroller);
    KeepFresh([this] { _header->Set(Game::m_User->PlayerProfile()); }, OnRefreshUser, UpdateUserCountry);
    KeepFresh([this] { ShowDoors(*_settingsDoors, UITabContentSettings::Doors()); }, OnAccountUpdate, UpdateSocialLinks,
              OnRefreshCity);
    ShowDoors(*_ownDoors, doors);
}

#include "moc_UISubWindowProfile.cpp"
