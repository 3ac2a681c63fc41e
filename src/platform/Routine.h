// Coroutines: functions that wait for frames, seconds, replies and each other without blocking the game.
//
//     Routine<int> CountDown(int from) {              // pass arguments by value: they must outlive every wait
//         for (; from > 0; --from) co_await Seconds(1);
//         co_return from;
//     }
//
// A routine runs at once up to its first wait. Await it, or hand it to an owner: Component::StartRoutine stops it with
// the component, the global StartRoutine lets it finish. Destroying a routine stops it and what it awaits.
//
// Never make a routine of a lambda with captures: they are destroyed before it resumes.
#pragma once
#include "platform/Event.h"
#include "platform/FrameLoop.h"
#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

template<class T = void> class Routine;

namespace routine {

class Owner;

struct PromiseBase {
    std::coroutine_handle<> continuation;   // the routine that awaits this one,
    const PromiseBase *awaitedBy = nullptr; // and its promise
    std::weak_ptr<const void> player;       // exists while a player waits for what this routine does
    Owner *owner = nullptr;
    std::exception_ptr error;
    bool running = false;
    bool abandoned = false; // its Routine was destroyed while it ran: it ends at its next wait

    struct Final {
        bool await_ready() noexcept { return false; }
        template<class P> void await_suspend(std::coroutine_handle<P> handle) noexcept {
            Finish(handle, handle.promise());
        }
        void await_resume() noexcept {}
    };
    std::suspend_never initial_suspend() noexcept {
        Enter();
        return {};
    }
    Final final_suspend() noexcept { return {}; }
    void unhandled_exception() { error = std::current_exception(); }

    // The routine that is running, or null.
    static inline PromiseBase *current = nullptr;
    void Enter() {
        running = true;
        caller_ = std::exchange(current, this);
    }
    void Leave() {
        running = false;
        current = caller_;
    }
    // Whether a player waits for this routine, or for one that awaits it.
    bool IsForPlayer() const { return !player.expired() || (awaitedBy && awaitedBy->IsForPlayer()); }

    // Keeps track of whether the routine runs or waits.
    template<class Awaiter> struct Tracked {
        Tracked(Awaiter &&a, PromiseBase *p) : awaiter(std::forward<Awaiter>(a)), promise(p) {}
        Awaiter awaiter;
        PromiseBase *promise;
        bool await_ready() { return awaiter.await_ready(); }
        template<class P> void await_suspend(std::coroutine_handle<P> handle) {
            promise->Leave();
            if (promise->abandoned)
                handle.destroy();
            else
                awaiter.await_suspend(handle);
        }
        decltype(auto) await_resume() {
            if (!promise->running) promise->Enter();
            return awaiter.await_resume();
        }
    };
    template<class Awaited> auto await_transform(Awaited &&awaited) {
        if constexpr (requires { awaited.operator co_await(); })
            return Tracked<decltype(awaited.operator co_await())>(awaited.operator co_await(), this);
        else
            return Tracked<Awaited>(std::forward<Awaited>(awaited), this);
    }

  private:
    static void Finish(std::coroutine_handle<> handle, PromiseBase &promise) noexcept;
    PromiseBase *caller_ = nullptr; // the routine that has started or resumed this one
};

template<class T> struct Promise : PromiseBase {
    std::optional<T> value;
    Routine<T> get_return_object();
    void return_value(T result) { value.emplace(std::move(result)); }
};
template<> struct Promise<void> : PromiseBase {
    Routine<void> get_return_object();
    void return_void() {}
};

void ReportUnobserved(const std::exception_ptr &error);

} // namespace routine

template<class T> class [[nodiscard]] Routine {
  public:
    using promise_type = routine::Promise<T>;
    using Handle = std::coroutine_handle<promise_type>;

    Routine() = default;
    explicit Routine(Handle handle) : handle_(handle) {}
    Routine(Routine &&other) noexcept : handle_(std::exchange(other.handle_, {})) {}
    Routine &operator=(Routine &&other) noexcept {
        std::swap(handle_, other.handle_);
        return *this;
    }
    ~Routine() {
        if (!handle_) return;
        if (handle_.promise().running)
            handle_.promise().abandoned = true;
        else {
            if (handle_.promise().error) routine::ReportUnobserved(handle_.promise().error);
            handle_.destroy();
        }
    }

    bool IsDone() const { return !handle_ || handle_.done(); }

    bool await_ready() const { return IsDone(); }
    template<class P> void await_suspend(std::coroutine_handle<P> awaiting) {
        handle_.promise().continuation = awaiting;
        handle_.promise().awaitedBy = &awaiting.promise();
    }
    T await_resume() {
        if (auto error = std::exchange(handle_.promise().error, nullptr)) std::rethrow_exception(error);
        if constexpr (!std::is_void_v<T>) return std::move(*handle_.promise().value);
    }

  private:
    friend class routine::Owner;
    Handle handle_;
};

template<class T> Routine<T> routine::Promise<T>::get_return_object() {
    return Routine<T>(std::coroutine_handle<Promise>::from_promise(*this));
}
inline Routine<void> routine::Promise<void>::get_return_object() {
    return Routine<void>(std::coroutine_handle<Promise>::from_promise(*this));
}

namespace routine {

// Keeps routines until they end; an error in one is reported and ends only that one.
class Owner {
  public:
    Owner() = default;
    Owner(const Owner &) = delete;
    ~Owner() { StopAll(); }
    void Start(Routine<> routine);
    void StopAll() { auto stopped = std::exchange(routines_, {}); }
    bool IsIdle() const { return routines_.empty(); }

  private:
    friend struct PromiseBase;
    void Ended(std::coroutine_handle<> handle);
    std::vector<Routine<>> routines_;
};

Owner &Unowned(); // of what the global StartRoutine starts

// Awaits a call from the frame loop.
template<FrameLoop::Pending (*schedule)(FrameLoop::Call)> class FrameWait {
  public:
    FrameWait() {}
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> handle) {
        pending_ = schedule([handle] { handle.resume(); });
    }
    void await_resume() const {}

  private:
    FrameLoop::Pending pending_;
};

} // namespace routine

using NextFrame = routine::FrameWait<FrameLoop::OnNextFrame>;
using EndOfFrame = routine::FrameWait<FrameLoop::AtEndOfFrame>;

class Seconds {
  public:
    explicit Seconds(double seconds) : seconds_(seconds) {}
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> handle) {
        pending_ = FrameLoop::After(seconds_, [handle] { handle.resume(); });
    }
    void await_resume() const {}

  private:
    double seconds_;
    FrameLoop::Pending pending_;
};

// Polls 60 times a second. If there is an event, await a Completion instead.
Routine<> Until(std::function<bool()> ready);

// Lets the routine finish even if the caller is destroyed. Its result is dropped; an error is reported.
void StartRoutine(Routine<> routine);
template<class T> void StartRoutine(Routine<T> routine) {
    StartRoutine([](Routine<T> started) -> Routine<> { co_await std::move(started); }(std::move(routine)));
}

// A result that other code delivers once, with Complete or Fail. Copies share it; any number of routines may await it.
template<class T> class Completion {
    struct State;

  public:
    void Complete(T value) {
        if (IsDone()) return;
        state_->value.emplace(std::move(value));
        state_->done();
    }
    void Fail(std::exception_ptr error) {
        if (IsDone()) return;
        state_->error = std::move(error);
        state_->done();
    }
    bool IsDone() const { return state_->value || state_->error; }

    class Awaiter {
      public:
        explicit Awaiter(const Completion &completion) : state_(completion.state_) {}
        bool await_ready() const { return state_->value || state_->error; }
        void await_suspend(std::coroutine_handle<> handle) {
            // Resumes from the frame loop, so that waiting routines don't run inside the call to Complete or Fail.
            waiting_ = state_->done.Subscribe(
                [this, handle] { resume_ = FrameLoop::After(0, [handle] { handle.resume(); }); });
        }
        T await_resume() const {
            if (state_->error) std::rethrow_exception(state_->error);
            return *state_->value;
        }

      private:
        std::shared_ptr<typename Completion::State> state_;
        Subscription waiting_;
        FrameLoop::Pending resume_;
    };
    Awaiter operator co_await() const { return Awaiter(*this); }

  private:
    struct State {
        std::optional<T> value;
        std::exception_ptr error;
        Event<> done;
    };
    std::shared_ptr<State> state_ = std::make_shared<State>();
};

// Waits until the event is raised the next time. The event must live until then.
template<class... Args> Routine<> UntilRaised(Event<Args...> &event) {
    Completion<bool> raised;
    const Subscription next = event.Subscribe([&raised](auto &&...) { raised.Complete(true); });
    co_await raised;
}
