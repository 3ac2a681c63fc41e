#include "store/VideoAds.h"
#include "account/AttributionManager.h"
#include "city/CityRequests.h"
#include "core/ChangeEvents.h"
#include "core/GameSwitcher.h"
#include "core/ServerClock.h"
#include "events/EventChangeEvents.h"
#include "events/EventRequests.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "platform/GameService.h"
#include "platform/Log.h"
#include "platform/RewardedVideo.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include <set>

TimeSpan VideoAdHandler::TimeLeftToNextVideo(TimeSpan interval, DateTime lastView) {
    return std::max(TimeSpan(0), interval - (Game::ServerNow() - lastView));
}

bool VideoAdHandler::CanShowVideoAd() {
    return TimeLeftToNextVideo(Game::VideoAdsInterval, Game::Store.LastViewedVideoAd) == TimeSpan(0);
}

int VideoAdHandler::SecondsSaved(int timeLeft) {
    const float saved = static_cast<float>(timeLeft) * Game::VideoAdsSpeedupPercent;
    return std::min(timeLeft,
                    std::max(Game::VideoAdsMinTimer, std::min(Game::VideoAdsMaxTimer, static_cast<int>(saved))));
}

namespace {

struct Reward {
    std::function<void()> give;
    int eventId = 0; // 0 if it isn't for an event
};
Reward reward;           // of the current video; given once
std::set<int> rewarding; // events whose reward is on its way

// The ad service needs the player's id, so it starts after the game has loaded.
const Subscription start = GameManager::GameLoadingHasFinished.Subscribe([] {
    const auto &game = GameSwitcherSettings::Instance().ActiveGameData();
    Log::InfoFormat("Intializing ads with ID: {0}", game.AndroidGameId);
    if (GameService::isOnComputer) return; // has no videos
    RewardedVideo::StartRequested(QString::number(Game::m_User->Id), game.AdMediationAndroidKey);
});

Routine<Response> Pause(double seconds) {
    co_await Seconds(seconds);
    co_return {};
}

// The game may get no time during a video, so that the servers close the connection. Nobody shall have watched for
// nothing: the reward then waits for the next session.
Routine<> Give(std::function<void()> give) {
    constexpr double pause = 0.5; // seconds; meanwhile the game notices that the connection has been closed
    // The tapped button still looks active. Another tap would start a second video, or take the reward undoubled.
    co_await GameManager::WithInputBlocked(Pause(pause));
    co_await Until(RequestManager::HasSession);
    give();
    AttributionManager::TrackEvent(AttributionEvent::EventName::videoAd);
}

const Subscription rewards = RewardedVideo::Rewarded.Subscribe([] {
    Reward won = std::exchange(reward, {});
    if (!won.give) return;
    if (won.eventId) rewarding.insert(won.eventId);
    StartRoutine(Give(std::move(won.give)));
});

bool Show(const QString &placement, std::function<void()> give, int eventId = 0) {
    if (!RewardedVideo::isAvailable) return false;
    reward = {std::move(give), eventId};
    RewardedVideo::ShowRequested(placement);
    return true;
}

Routine<Response> ShortenByVideo(std::shared_ptr<QueueTimer> timer) {
    const double end = timer->End();
    const Response response = co_await RequestManager::SendVideoAdWatchedSuccesseful(timer->GetVideoAdStringType());
    if (response.IsOk()) co_await UntilSooner(timer, end);
    co_return response;
}

Routine<> CollectSpeedUpReward(std::shared_ptr<QueueTimer> timer) {
    const Response response = co_await GameManager::WithInputBlocked(ShortenByVideo(timer));
    if (!response.IsOk()) co_return ShowFailure(response);
    Game::Store.LastViewedVideoAd = Game::ServerNow();
    GameManager::UpdateSpeedupWindow();
}

Routine<> CollectEventReward(int eventId, EventType type) {
    const Response response = co_await GameManager::WithInputBlocked(
        type == EventType::ChainPromo ? RequestManager::ChainPromoVideoAdReward()
                                      : RequestManager::SendVideoAdWatchedSuccessfulEvent(eventId));
    rewarding.erase(eventId);
    if (!response.IsOk()) {
        ShowFailure(response);
        co_return GameManager::UpdateEventPoints(); // the button for the video can be tapped again
    }
    if (GameEvent *event = Game::FindEvent(eventId); event && event->SoloDetails)
        event->SoloDetails->LastAdViewedAtTimestamp = Game::ServerNow();
    if (type == EventType::PiggyBank)
        UINotification::Show(ScriptLocalization::PiggyWatchAdCompleteTitle(),
                             ScriptLocalization::PiggyWatchAdCompleteDescription(), "_empty");
    GameManager::UpdateEventPoints();
}

} // namespace

void RewardedAdsHandler::ShowDailyRewardAd(std::function<void()> collect) {
    if (!Show("DailyReward", collect)) collect();
}

void RewardedAdsHandler::ShowSpeedUpAd(std::shared_ptr<QueueTimer> timer) {
    const auto collect = [timer] { StartRoutine(CollectSpeedUpReward(timer)); };
    if (!Show("SpeedUp" + timer->GetVideoAdStringType(), collect)) collect();
}

void RewardedAdsHandler::ShowEventVideoAd(int eventId, EventType type) {
    Show(
        "Event" + NameOf(type), [=] { StartRoutine(CollectEventReward(eventId, type)); }, eventId);
}

bool RewardedAdsHandler::IsRewardOnItsWay(int eventId) { return rewarding.contains(eventId); }
