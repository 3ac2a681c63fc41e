// Videos that the player watches for a reward. If the device has none to show, the player gets the daily reward or the
// speed-up of a job anyway.
#pragma once
#include "events/EventType.h"
#include "state/QueueTimer.h"

namespace VideoAdHandler {

// Zero if the next one can be offered.
TimeSpan TimeLeftToNextVideo(TimeSpan interval, DateTime lastView);
bool CanShowVideoAd();          // to shorten a running job
int SecondsSaved(int timeLeft); // by a video for a running job

} // namespace VideoAdHandler

namespace RewardedAdsHandler {

void ShowDailyRewardAd(std::function<void()> collect);
void ShowSpeedUpAd(std::shared_ptr<QueueTimer> timer);
void ShowEventVideoAd(int eventId, EventType type); // pushes deliver the reward
// From the end of such a video until the servers have answered. Another one would bring nothing.
bool IsRewardOnItsWay(int eventId);

} // namespace RewardedAdsHandler
