#include "account/profile/OwnProfile.h"
#include "account/AccountDoors.h"
#include "account/AccountEvents.h"
#include "account/AccountRequests.h"
#include "account/AttributionManager.h"
#include "account/profile/ProfileContent.h"
#include "ui/notices/Ask.h"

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

static Routine<> ISetUserName(QString name) {
    const Waiting waiting;
    const Response response = co_await RequestManager::SetUserName(name);
    GameManager::UpdateUserName(response.IsOk());
}

void GameManager::SetUserName(const QString &name) { StartRoutine(ISetUserName(name)); }
