#include "session/LoginPauses.h"
#include "platform/DeviceSleep.h"
#include <algorithm>
#include <cmath>

constexpr double longSession = 60, longEnough = 20, first = 3, longest = 120, leastDistance = 10; // seconds

LoginPauses::LoginPauses() : ended_(Device::Uptime()) {}

void LoginPauses::OnLogin() {
    constexpr double longAgo = 600;
    if (Device::Uptime() >= ended_ + longAgo) broken_ = 0;
    isInSession_ = true;
    isQuick_ = false;
    began_ = Device::Uptime();
}

void LoginPauses::OnLetIn() {
    constexpr double quick = 5;
    isQuick_ = Device::Uptime() < began_ + quick;
}

void LoginPauses::OnRecovery() {
    broken_ = std::max(0, broken_ - 1);
    OnLogin();
}

bool LoginPauses::OnEnd() {
    if (!std::exchange(isInSession_, false)) return false;
    ended_ = Device::Uptime();
    // Servers that let the player in quickly, and don't break down at once, are well: then the line is bad.
    if (ended_ >= began_ + (isQuick_ ? longEnough : longSession)) broken_ = 0;
    return true;
}

double LoginPauses::Next(double least, double most) {
    const double pause = Between(least, most);
    if (!OnEnd()) return pause;
    return std::max(pause, std::min(first * (std::exp2(broken_++) - 1), longest) * Between(1, 1.5));
}

double LoginPauses::AtOnce() const { return std::max(0., began_ + leastDistance - Device::Uptime()); }
