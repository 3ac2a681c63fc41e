// Videos that the player watches for a reward. Where the device has none to show, the day's reward and the shorter job
// are given without one.
#pragma once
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
// Of an event: its type with a capital letter, "ChainPromo" for one. The pushes bring what was won.
void ShowEventVideoAd(int eventId, const QString &eventType);

} // namespace RewardedAdsHandler
