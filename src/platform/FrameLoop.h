// The game's scheduler and clock: every wait and every "now" goes through it.
// It sleeps while nothing waits for a frame. Tests control its clock with ManualTime.
#pragma once
#include "platform/Time.h"
#include <functional>
#include <memory>

namespace FrameLoop {

using Call = std::function<void()>;

// Handle to a scheduled call; destroying it cancels the call.
class Pending {
  public:
    Pending() = default;
    Pending(Pending &&other) noexcept { swap(other); }
    Pending &operator=(Pending &&other) noexcept {
        Pending taken(std::move(other));
        swap(taken);
        return *this;
    }
    ~Pending() { Cancel(); }
    void Cancel();
    bool IsWaiting() const;

    enum class Queue : std::uint8_t { None, Timer, Frame, EndOfFrame };

  private:
    friend struct Schedule;
    void swap(Pending &other) noexcept {
        std::swap(queue_, other.queue_);
        std::swap(id_, other.id_);
        std::swap(due_, other.due_);
    }
    Queue queue_ = Queue::None;
    std::uint64_t id_ = 0;
    double due_ = 0;
};

// Runs the call on the main thread, after everything that was posted before it. Callable from any thread.
void Post(Call call);

[[nodiscard]] Pending OnNextFrame(Call call);
[[nodiscard]] Pending AtEndOfFrame(Call call); // of the current frame, or of the next one if none is running
[[nodiscard]] Pending After(double seconds, Call call);

// Calls `tick` from the loop, first without delay and then at the given interval, until stopped or destroyed.
class Ticker {
  public:
    Ticker() = default;
    Ticker(double seconds, Call tick);
    bool IsRunning() const { return state_ != nullptr; }
    void Stop() { state_.reset(); }

  private:
    struct State;
    static void Tick(const std::shared_ptr<State> &state);
    std::shared_ptr<State> state_;
};

double Now();                   // seconds of real time since an arbitrary moment; never jumps
double FrameTime();             // seconds between the last two frames
DateTime UtcNow();              // the device's clock, which the player can set
DateTime LocalNow();            // the same in the device's time zone
DateTime ToLocal(DateTime utc); // with the UTC offset of that day, not of today
DateTime ToUtc(DateTime local);
void Skip(double seconds); // as if the device had slept so long; for tours of the game

// While an instance exists, only Advance and Frame move time. Creating and destroying it drops all scheduled calls.
class ManualTime {
  public:
    explicit ManualTime(DateTime utc = DateTime(std::chrono::sys_days(std::chrono::year(2024) / 3 / 5)));
    ~ManualTime();
    ManualTime(const ManualTime &) = delete;

    // Runs, in order, all posted calls, timers and frames of 1/60 s that are due by then. Frames only run if awaited.
    void Advance(double seconds);
    void Frame(); // exactly one frame
    void SetUtc(DateTime utc);
    void SetZone(TimeSpan offset);
};

} // namespace FrameLoop
