#include "account/settings/UIModalGameOptions.h"
#include "account/PushSettings.h"
#include "account/UIDrawerChangeLanguage.h"
#include "account/profile/ProfileContent.h"
#include "city/scene/SnowFX.h"
#include "core/device/HapticsManager.h"
#include "core/device/PerformanceManager.h"
#include "core/device/SoundManager.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingDoors.h"
#include "platform/PushMessages.h"

namespace Texts = ScriptLocalization;

static const ProfileContent content(PlayerProfileModal::Options, "Client/Account/UIModalGameOptions.qml");

static constexpr struct {
    QString (*name)();
    bool (*isOn)();
    void (*set)(bool on);
} options[] = {
    {Texts::OptionsMusic, SoundManager::IsGameMusicOn, SoundManager::SetGameMusicOn},
    {Texts::OptionsSoundEffects, SoundManager::IsGameSFXOn, SoundManager::SetGameSFXOn},
    {Texts::OptionsHaptics, HapticsManager::AreHapticsEnabled, HapticsManager::SetHapticsEnabled},
    {Texts::OptionsSnow, GameManager::IsSnowFXOn, GameManager::SetSnowFXOn}, // the last one: weak devices have no snow
};

void UIModalGameOptions::Awake() {
    _changeLanguage->SetButtonActions(UIDrawerChangeLanguage::OpenForGame);
    _personalize->SetButtonActions(MessagingDoors::OpenChatSettings);
    _pushNotifications->SetButtonActions([] {
        GameManager::OpenProfile(PlayerProfileModal::PushNotifications);
        PushMessages::PermissionNeeded(true); // without it, the choices there have no effect
    });
    _blockedUsers->SetButtonActions([] { GameManager::OpenProfile(PlayerProfileModal::BlockedUsers); });
}

void UIModalGameOptions::OnEnable() {
    ReturnToStart(*_scroller);
    _pushNotifications->setVisible(!Game::PushSettings.empty());
    const std::size_t count = std::size(options) - !PerformanceManager::CanUseParticles();
    _switches->Fill<UIComponentOptionsToggle>(count, [](UIComponentOptionsToggle &row, int i) {
        row.Set(options[i].name(), options[i].isOn(), options[i].set);
    });
}

#include "moc_UIModalGameOptions.cpp"
