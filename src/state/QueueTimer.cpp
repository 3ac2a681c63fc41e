#include "state/QueueTimer.h"
#include "platform/Numbers.h"

namespace {
TimeSpan Now() { return TimeSpan(std::llround(FrameLoop::Now() * 1e7)); }
} // namespace

QueueTimer::QueueTimer(int timeLeft, int realTime) : RealTime(realTime) { SetTimeLeft(timeLeft); }

QueueTimer::QueueTimer(Node json) {
    // The spelling of the keys depends on the route.
    for (const char *key : {"time_left", "timeLeft"})
        if (const Node left = json[key]) SetTimeLeft(ConvertJson::ToDouble(left));
    Fields{json}("real_time", RealTime)("realTime", RealTime);
}

int QueueTimer::TimeLeft() const { return IsKnown() ? Truncate<int>(SecondsLeft()) : std::numeric_limits<int>::min(); }

double QueueTimer::SecondsLeft() const {
    return IsKnown() ? ToSeconds(finish_ - Now()) : -std::numeric_limits<double>::infinity();
}

double QueueTimer::Progress() const { return RealTime > 0 ? std::clamp(1 - SecondsLeft() / RealTime, 0., 1.) : 1; }

void QueueTimer::SetTimeLeft(double seconds) {
    constexpr double most = 1e11; // 3000 years; avoids an overflow
    finish_ = Now() + TimeSpan(std::llround(std::clamp(seconds, -most, most) * 1e7));
    isRunning_ = seconds >= 1;
}

void QueueTimer::CopyTimes(const QueueTimer &other) {
    finish_ = other.finish_;
    isRunning_ = other.isRunning_;
    RealTime = other.RealTime;
}

Routine<> UntilSooner(std::shared_ptr<QueueTimer> timer, double before) {
    const double limit = FrameLoop::Now() + 1;
    co_await Until([=] { return timer->End() < before - 1 || FrameLoop::Now() > limit; });
}

HelpableTimer::HelpableTimer(Node json) : QueueTimer(json) {
    Fields{json}("helps_requested", HelpsRequested)("helps_received", HelpReceived);
}

Routine<> Timer::Start() {
    while (!stop_) {
        co_await Seconds(duration_);
        if (callback_) callback_();
        if (!repeat_) break;
    }
}

Routine<> Timer::Start(float seconds, bool repeat, std::function<void()> callback) {
    Timer timer(seconds, repeat, std::move(callback));
    co_await timer.Start();
}
