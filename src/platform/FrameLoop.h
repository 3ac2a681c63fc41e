// The frame loop owns time: every wait of the game and every "now" goes through it.
// It sleeps while nobody waits for a frame, and tests move its clock by hand (ManualTime).
#pragma once
#include "platform/Time.h"
#include <functional>
#include <memory>

namespace FrameLoop {

using Call = std::function<void()>;

// A call that is still to come; destroying or cancelling it calls it off.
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
[[nodiscard]] Pending AtEndOfFrame(Call call); // of the frame that runs, or else of the next one
[[nodiscard]] Pending After(double seconds, Call call);

// Ticks at once and then every so many seconds for as long as the returned object lives.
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

double Now();                   // seconds of real time since some moment; never jumps
double FrameTime();             // seconds between the last two frames
DateTime UtcNow();              // the device's clock, which the player can set
DateTime LocalNow();            // the same in the device's time zone
DateTime ToLocal(DateTime utc); // by that day's offset, not by today's
DateTime ToUtc(DateTime local);

// While one lives, time stands still until Advance moves it. Begins and ends with nothing scheduled.
class ManualTime {
  public:
    explicit ManualTime(DateTime utc = DateTime(std::chrono::sys_days(std::chrono::year(2024) / 3 / 5)));
    ~ManualTime();
    ManualTime(const ManualTime &) = delete;

    // Runs posted calls, frames of 1/60 s (only while somebody waits for one) and timers up to that moment, in order.
    void Advance(double seconds);
    void Frame(); // exactly one frame
    void SetUtc(DateTime utc);
    void SetZone(TimeSpan offset);
};

} // namespace FrameLoop
