#include "core/ServerClock.h"
#include "platform/FrameLoop.h"

namespace Game {

TimeSpan m_TimeOffset{0};

DateTime ServerNow() { return FrameLoop::UtcNow() + m_TimeOffset; }

} // namespace Game
