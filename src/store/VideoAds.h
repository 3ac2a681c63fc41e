// Videos that the player watches for a reward. Where the device has none to show, the reward is given without one.
#pragma once
#include "state/QueueTimer.h"

namespace VideoAdHandler {

bool CanShowVideoAd();          // the last one was long enough ago
int SecondsSaved(int timeLeft); // by a video for a running job

} // namespace VideoAdHandler

namespace RewardedAdsHandler {

void ShowSpeedUpAd(const QueueTimer &timer);

}
