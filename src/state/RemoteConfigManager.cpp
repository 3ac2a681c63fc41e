#include "state/RemoteConfigManager.h"

namespace RemoteConfigManager {

bool IsRemoteConfigReady() { return true; }
bool CanSendTrackingEvents() { return true; }
int ParallelMapSubscribeRequests() { return 10; }

} // namespace RemoteConfigManager
