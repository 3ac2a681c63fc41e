#include "session/LoginPauses.h"
#include "platform/FrameLoop.h"
#include <algorithm>
#include <cmath>

void LoginPauses::OnLogin() {
    wasLoggedIn_ = true;
    sessionBegan_ = 0;
}

void LoginPauses::OnSession() {
    wasLoggedIn_ = true;
    sessionBegan_ = FrameLoop::Now();
}

void LoginPauses::Take(bool isTrouble) {
    if (!std::exchange(wasLoggedIn_, false)) return;
    const bool wasLong = sessionBegan_ != 0 && FrameLoop::Now() >= sessionBegan_ + shortSession;
    if (wasLong)
        shortSessions_ = 0;
    else if (isTrouble)
        ++shortSessions_;
}

void LoginPauses::Forget() {
    wasLoggedIn_ = false;
    shortSessions_ = 0;
}

double LoginPauses::Next(double least, double most) {
    Take(true);
    const double pause = Between(least, most);
    if (shortSessions_ == 0) return pause;
    return std::max(pause, std::min(std::ldexp(first, shortSessions_ - 1), longest) * Between(1, 1.5));
}
