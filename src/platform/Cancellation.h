// Cancels waiting for a routine, for instance after a time-out or when its window closes.
//
//     CancellationSource source;
//     FrameLoop::Pending late = FrameLoop::After(5, [source]() mutable { source.Cancel(); });
//     co_await WithCancellation(Download(), source);          // throws OperationCancelled after 5 seconds
#pragma once
#include "platform/Routine.h"
#include <stdexcept>

struct OperationCancelled : std::runtime_error {
    OperationCancelled() : runtime_error("The operation was cancelled.") {}
};

class CancellationSource {
  public:
    void Cancel() { cancelled_.Complete(true); }

  private:
    template<class T> friend Routine<T> WithCancellation(Routine<T>, CancellationSource);
    Completion<bool> cancelled_;
};

namespace routine {

template<class T> using Result = std::optional<std::conditional_t<std::is_void_v<T>, bool, T>>; // empty: cancelled

template<class T> Routine<> Deliver(Routine<T> task, Completion<Result<T>> result) {
    try {
        if constexpr (std::is_void_v<T>) {
            co_await task;
            result.Complete(true);
        } else {
            result.Complete(co_await task);
        }
    } catch (...) {
        result.Fail(std::current_exception());
    }
}

template<class T> Routine<> DeliverCancellation(Completion<bool> cancelled, Completion<Result<T>> result) {
    co_await cancelled;
    result.Complete(std::nullopt);
}

} // namespace routine

// Returns the routine's result or rethrows its error. On cancellation, the routine is destroyed at its current wait.
template<class T> Routine<T> WithCancellation(Routine<T> task, CancellationSource source) {
    Completion<routine::Result<T>> result;
    const Routine<> running = routine::Deliver<T>(std::move(task), result);
    const Routine<> cancelling = routine::DeliverCancellation<T>(source.cancelled_, result);
    auto value = co_await result;
    if (!value) throw OperationCancelled();
    if constexpr (!std::is_void_v<T>) co_return std::move(*value);
}
