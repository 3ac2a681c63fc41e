// Variables that the debug console of a development build can change while the game runs.
#pragma once
#include <QString>

namespace DebugVariables {

inline bool OverwriteRemoteConfig = false; // makes the next four replace the remote flags of the same names
inline bool WebShopEnabled = true, RedeemCoupon = true, NewPlayerProfile = true;
inline float ParallelMapSubscribeRequests = 10;

inline bool VerboseLogs = false; // also logs each remote flag, and what the game and the servers send
inline bool FrameMonitorEnabled = false;
inline QString LocalServerAddress = "localhost";

} // namespace DebugVariables
