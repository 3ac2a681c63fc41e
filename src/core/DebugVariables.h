// What a development build's console can change while the game runs.
#pragma once

namespace DebugVariables {

inline bool OverwriteRemoteConfig = false; // these instead of the remote flags of the same names
inline bool WebShopEnabled = false, RedeemCoupon = false, NewPlayerProfile = false;
inline float ParallelMapSubscribeRequests = 10;

} // namespace DebugVariables
