#include "account/profile/OwnProfile.h"
#include "account/AccountDoors.h"
#include "account/AttributionManager.h"
#include "account/profile/ProfileContent.h"
#include "net/RequestManager.h"

void OwnProfile::ChangeName() {
    RequestManager::LogMetric("changePlayerName");
    GameManager::OpenProfile(PlayerProfileModal::PlayerName);
}

void OwnProfile::ChangeAvatar() {
    RequestManager::LogMetric("changePlayerAvatar");
    GameManager::OpenProfile(PlayerProfileModal::PlayerAvatar);
}

void OwnProfile::ChangeCountry() {
    RequestManager::LogMetric("changeCountryFlag");
    AttributionManager::TrackEvent(AttributionEvent::EventName::changeCountryFlag);
    AccountDoors::ChooseCountry(false);
}

void OwnProfile::ChangeSide() { AccountDoors::ChooseSide(); }
