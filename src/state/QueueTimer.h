// Timers of jobs that take time: a construction, a march, the next quests. The servers send the time left, and the
// timer counts down from there with a clock that is independent of the device's time settings.
//
// A timer has no callback. It counts as finished when less than a second is left; the servers report the job's end.
#pragma once
#include "platform/Json.h"
#include "platform/Routine.h"

class QueueTimer {
  public:
    QueueTimer() = default; // long finished
    QueueTimer(int timeLeft, int realTime);
    explicit QueueTimer(Node json);
    virtual ~QueueTimer() = default;

    int TimeLeft() const; // whole seconds; negative once it is over
    double SecondsLeft() const;
    double End() const { return FrameLoop::Now() + SecondsLeft(); } // by FrameLoop::Now()
    double Progress() const;                                        // 0 at the beginning, 1 at the end
    bool IsKnown() const { return finish_ != TimeSpan::min(); }     // the servers have sent the time left
    void SetTimeLeft(double seconds);
    void ExpireTimer() { SetTimeLeft(0); }
    bool IsRunning() const { return isRunning_; } // until the servers report the end, even if no time is left
    void CopyTimes(const QueueTimer &other);      // copies the times, to refresh a running job

    int RealTime = 0;    // total duration of the job in seconds
    QString Description; // the text in the list of running jobs
    bool HasVideoAdIndicator = false;

    virtual bool isHelpRequested() const { return false; }
    // The servers' name for the job: in requests for help and speed-ups, and in those to shorten it by a video.
    virtual QString GetStringType() const { return {}; }
    virtual QString GetVideoAdStringType() const { return GetStringType(); }

  private:
    TimeSpan finish_ = TimeSpan::min();
    bool isRunning_ = false;
};

// A job that allies can shorten.
class HelpableTimer : public QueueTimer {
  public:
    HelpableTimer() = default;
    explicit HelpableTimer(Node json);

    std::uint16_t HelpsRequested = 0, HelpReceived = 0;
    bool isHelpRequested() const override { return HelpsRequested != 0; }
};

// For after a speed-up: waits until the job ends sooner than before, at most a second. The new time may come after the
// reply, and until then nobody knows what the next speed-up is worth.
Routine<> UntilSooner(std::shared_ptr<QueueTimer> timer, double before);

namespace GameManager {

inline Event<const std::shared_ptr<QueueTimer> &> DisplayTimer; // a job has started; for the list of running jobs

template<class T> bool IsRunning(const std::shared_ptr<T> &timer) { return timer && timer->IsRunning(); }

// Replaces the current job by the next one.
template<class T> void StartTimer(std::shared_ptr<T> &current, std::shared_ptr<T> next) {
    if (current) current->ExpireTimer();
    current = std::move(next);
    DisplayTimer(current);
}

// Updates a running job's timer in place, since open windows hold it; otherwise installs the new one and returns true.
template<class T> bool InstallTimer(std::shared_ptr<T> &current, std::shared_ptr<T> next) {
    if (IsRunning(current)) {
        current->CopyTimes(*next);
        return false;
    }
    StartTimer(current, std::move(next));
    return true;
}

} // namespace GameManager

// Calls back after the given seconds, once or repeatedly. Not in use: FrameLoop has After and Ticker for this.
class Timer {
  public:
    Timer(float seconds, bool repeat, std::function<void()> callback)
        : duration_(seconds)
        , repeat_(repeat)
        , callback_(std::move(callback)) {}

    // The timer must outlive the routine. Stop doesn't cancel a callback whose waiting time has already begun.
    Routine<> Start();
    static Routine<> Start(float seconds, std::function<void()> callback) {
        return Start(seconds, false, std::move(callback));
    }
    static Routine<> Start(float seconds, bool repeat, std::function<void()> callback);

    void Stop() { stop_ = true; }
    void AddCallback(std::function<void()> callback) { callback_ = std::move(callback); }
    bool Repeat() const { return repeat_; }

  private:
    float duration_;
    bool repeat_, stop_ = false;
    std::function<void()> callback_;
};
