// What a development build's console can change while the game runs, at the values that it begins with.
#pragma once
#include <QString>

namespace DebugVariables {

inline bool OverwriteRemoteConfig = false; // these instead of the remote flags of the same names
inline bool WebShopEnabled = true, RedeemCoupon = true, NewPlayerProfile = true;
inline float ParallelMapSubscribeRequests = 10;

inline bool VerboseLogs = false; // each remote flag, too
inline bool FrameMonitorEnabled = false;
inline QString LocalServerAddress = "localhost";

} // namespace DebugVariables
