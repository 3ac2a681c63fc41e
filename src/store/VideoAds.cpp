#include "store/VideoAds.h"
#include "account/AttributionManager.h"
#include "city/CityRequests.h"
#include "core/ChangeEvents.h"
#include "state/Game.h"
#include "store/PlayerStore.h"
#include "ui/notices/Ask.h"

bool VideoAdHandler::CanShowVideoAd() {
    return Game::ServerNow() - Game::Store.LastViewedVideoAd >= Game::VideoAdsInterval;
}

int VideoAdHandler::SecondsSaved(int timeLeft) {
    const float saved = static_cast<float>(timeLeft) * Game::VideoAdsSpeedupPercent;
    return std::min(timeLeft,
                    std::max(Game::VideoAdsMinTimer, std::min(Game::VideoAdsMaxTimer, static_cast<int>(saved))));
}

static Routine<> CollectSpeedUpReward(QString timerType) {
    const Response response = co_await RequestManager::SendVideoAdWatchedSuccesseful(timerType);
    if (!response.IsOk()) co_return TellFailure(response);
    AttributionManager::TrackEvent(AttributionEvent::EventName::videoAd);
    Game::Store.LastViewedVideoAd = Game::ServerNow();
    GameManager::UpdateSpeedupWindow();
}

void RewardedAdsHandler::ShowSpeedUpAd(const QueueTimer &timer) {
    StartRoutine(CollectSpeedUpReward(timer.GetVideoAdStringType()));
}
