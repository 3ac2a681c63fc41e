// Videos that the player watches for a reward. Where the device has none to show, the day's reward and the shorter job
// are given without one.
#pragma once
#include "events/EventType.h"
#include "state/QueueTimer.h"

namespace VideoAdHandler {

// Zero when the next one may be offered.
TimeSpan TimeLeftToNextVideo(TimeSpan interval, DateTime lastView);
bool CanShowVideoAd();          // for a running job
int SecondsSaved(int timeLeft); // by a video for a running job

} // namespace VideoAdHandler

namespace RewardedAdsHandler {

void ShowDailyRewardAd(std::function<void()> collect);
void ShowSpeedUpAd(const QueueTimer &timer);
void ShowEventVideoAd(int eventId, EventType type); // the pushes bring what was won

} // namespace RewardedAdsHandler
