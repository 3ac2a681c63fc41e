// Switches that the developers set from afar. Each has a default until they have been fetched.
#pragma once

namespace RemoteConfigManager {

bool IsRemoteConfigReady(); // start-up waits for it
bool CanSendTrackingEvents();
int ParallelMapSubscribeRequests();

} // namespace RemoteConfigManager
