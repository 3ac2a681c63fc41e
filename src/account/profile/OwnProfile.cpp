#include "account/profile/OwnProfile.h"
#include "account/AccountDoors.h"
#include "account/AttributionManager.h"
#include "account/profile/ProfileContent.h"
#include "core/MetricsManager.h"
#include "core/utils/Constants.h"
#include "ui/framework/ScreenManager.h"

void OwnProfile::ChangeName() {
    MetricsManager::LogEvent("changePlayerName");
    GameManager::OpenProfile(PlayerProfileModal::PlayerName);
}

void OwnProfile::ChangeAvatar() {
    MetricsManager::LogEvent("changePlayerAvatar");
    GameManager::OpenProfile(PlayerProfileModal::PlayerAvatar);
}

void OwnProfile::ChangeCountry() {
    MetricsManager::LogEvent("changeCountryFlag");
    AttributionManager::TrackEvent(AttributionEvent::EventName::changeCountryFlag);
    AccountDoors::ChooseCountry(false);
}

void OwnProfile::ChangeSide() { AccountDoors::ChooseSide(); }
