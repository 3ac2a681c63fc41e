#include "platform/Routine.h"
#include "platform/CrashLog.h"

namespace routine {

void PromiseBase::Finish(std::coroutine_handle<> handle, PromiseBase &promise) noexcept {
    promise.Leave();
    if (promise.abandoned) {
        if (promise.error) ReportUnobserved(promise.error);
        handle.destroy();
    } else if (promise.continuation) {
        promise.continuation.resume();
    } else if (promise.owner) {
        promise.owner->Ended(handle);
    }
}

void ReportUnobserved(const std::exception_ptr &error) { CrashLog::Record(error); }

void Owner::Start(Routine<> routine) {
    if (routine.IsDone()) return;
    routine.handle_.promise().owner = this;
    routines_.push_back(std::move(routine));
}

void Owner::Ended(std::coroutine_handle<> handle) {
    const auto found = std::find_if(routines_.begin(), routines_.end(),
                                    [&](const Routine<> &routine) { return routine.handle_ == handle; });
    if (found == routines_.end()) return;
    const Routine<> ended = std::move(*found); // destroyed last, because that may destroy this Owner
    routines_.erase(found);
}

} // namespace routine

Routine<> Until(std::function<bool()> ready) {
    while (!ready()) co_await Seconds(1. / 60); // awaiting a frame would make the window draw
}

routine::Owner &routine::Unowned() {
    static auto *owner = new Owner;
    return *owner;
}

void StartRoutine(Routine<> routine) { routine::Unowned().Start(std::move(routine)); }
