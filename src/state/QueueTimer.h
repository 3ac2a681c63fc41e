// Jobs that take time: a construction, a march, the next quests. The servers tell how long each has left, and the timer
// counts down from there on a clock that neither the player nor a change of season moves.
//
// A timer calls nobody. It counts as finished when less than a second is left; the servers tell when the job is.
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
    double PartDone() const;                                    // 0 at the beginning, 1 at the end
    bool IsKnown() const { return finish_ != TimeSpan::min(); } // the servers have told how long it takes
    void SetTimeLeft(double seconds);
    void ExpireTimer() { SetTimeLeft(0); }
    bool IsRunning() const { return isRunning_; } // until the servers say that it is over, even if it has run down
    void TakeTimes(const QueueTimer &other);      // what a refresh changes

    int RealTime = 0;    // seconds that the whole job takes
    QString Description; // the line in the list of running jobs
    bool HasVideoAdIndicator = false;

    virtual bool isHelpRequested() const { return false; }
    // The servers' name of the job, in requests for help and for a faster end, and in those for a video's help.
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

namespace GameManager {

extern Event<const std::shared_ptr<QueueTimer> &> DisplayTimer; // one has begun, for the list of running jobs

template<class T> bool IsRunning(const std::shared_ptr<T> &timer) { return timer && timer->IsRunning(); }

// The next job takes the place of the one before.
template<class T> void StartTimer(std::shared_ptr<T> &current, std::shared_ptr<T> next) {
    if (current) current->ExpireTimer();
    current = std::move(next);
    DisplayTimer(current);
}

// A refresh of a running job keeps its timer, because windows hold it; else the next one takes its place: true.
template<class T> bool InstallTimer(std::shared_ptr<T> &current, std::shared_ptr<T> next) {
    if (IsRunning(current)) {
        current->TakeTimes(*next);
        return false;
    }
    StartTimer(current, std::move(next));
    return true;
}

} // namespace GameManager

// Calls back after some seconds of the game, again and again when it repeats.
class Timer {
  public:
    Timer(float seconds, bool repeat, std::function<void()> callback)
        : duration_(seconds)
        , repeat_(repeat)
        , callback_(std::move(callback)) {}

    // The timer must outlive the routine. A call that is already waited for comes even after Stop.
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
