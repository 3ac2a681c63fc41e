// Flags that the developers set remotely, with defaults until the first fetch. They may change while the game runs.
#pragma once

namespace RemoteConfigManager {

extern bool IsRemoteConfigReady; // true after the first fetch

extern bool PowerUser, WebShopEnabled, CalendarEnabled, CrashReportingEnabled, CanSendTrackingEvents, RedeemCoupon,
    OldOnPauseBehaviour, IsANRSupervisorEnabled, PlayerProfileEnabled;
extern float AssetsCityLoadTimeout; // seconds
extern float ParallelMapSubscribeRequests;

// Fetches the values, retrying every second until it succeeds, and applies later changes.
void Start();

} // namespace RemoteConfigManager
