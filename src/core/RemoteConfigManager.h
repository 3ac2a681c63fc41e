// Switches that the developers set from afar, at the values that hold until the first fetch. They may change while the
// game runs.
#pragma once

namespace RemoteConfigManager {

extern bool IsRemoteConfigReady; // start-up waits for it

extern bool PowerUser, WebShopEnabled, CalendarEnabled, CrashReportingEnabled, CanSendTrackingEvents, RedeemCoupon,
    OldOnPauseBehaviour, IsANRSupervisorEnabled, PlayerProfileEnabled;
extern float AssetsCityLoadTimeout; // seconds
extern float ParallelMapSubscribeRequests;

// Fetches the values, again every second until it succeeds, and follows later changes.
void Start();

} // namespace RemoteConfigManager
