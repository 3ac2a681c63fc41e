#include "session/LoginPauses.h"
#include "platform/FrameLoop.h"
#include <algorithm>
#include <cmath>

constexpr double longSession = 60, first = 3, longest = 120, leastDistance = 10; // seconds

void LoginPauses::OnLogin() {
    constexpr double longAgo = 600;
    if (FrameLoop::Now() >= began_ + longAgo) broken_ = 0;
    isInSession_ = true;
    began_ = FrameLoop::Now();
}

void LoginPauses::OnRecovery() {
    broken_ = std::max(0, broken_ - 1);
    OnLogin();
}

bool LoginPauses::OnEnd() {
    if (!std::exchange(isInSession_, false)) return false;
    if (FrameLoop::Now() >= began_ + longSession) broken_ = 0;
    return true;
}

double LoginPauses::Next(double least, double most) {
    const double pause = Between(least, most);
    if (!OnEnd()) return pause;
    return std::max(pause, std::min(first * (std::exp2(broken_++) - 1), longest) * Between(1, 1.5));
}

double LoginPauses::AtOnce() const { return std::max(0., began_ + leastDistance - FrameLoop::Now()); }
