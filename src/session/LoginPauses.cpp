#include "session/LoginPauses.h"
#include "platform/FrameLoop.h"
#include <algorithm>
#include <cmath>

void LoginPauses::OnLogin() {
    wasLoggedIn_ = true;
    sessionBegan_ = 0;
}

void LoginPauses::OnSession() { sessionBegan_ = FrameLoop::Now(); }

void LoginPauses::Forget() {
    wasLoggedIn_ = false;
    shortSessions_ = 0;
}

double LoginPauses::Next(double least, double most) {
    if (std::exchange(wasLoggedIn_, false)) {
        const bool wasShort = sessionBegan_ == 0 || FrameLoop::Now() < sessionBegan_ + shortSession;
        shortSessions_ = wasShort ? shortSessions_ + 1 : 0;
    }
    const double pause = Between(least, most);
    if (shortSessions_ == 0) return pause;
    return std::max(pause, std::min(std::ldexp(first, shortSessions_ - 1), longest) * Between(1, 1.5));
}
