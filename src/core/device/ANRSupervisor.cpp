#include "core/device/ANRSupervisor.h"
#include "platform/CrashLog.h"
#include "platform/FrameLoop.h"
#include <atomic>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <thread>

namespace qorn::ANRSupervisor {

namespace {

using Clock = std::chrono::steady_clock;
using Period = std::chrono::duration<double>;

// Not a std::jthread, which libc++ 19 lacks; libc++ is the standard library on Android.
class Watcher {
  public:
    explicit Watcher(Period patience) : thread_([this, patience] { Watch(patience); }) {}
    ~Watcher() {
        {
            std::lock_guard lock(mutex_);
            ends_ = true;
        }
        wake_.notify_one();
        thread_.join();
    }

  private:
    void Watch(Period patience);

    std::mutex mutex_;
    std::condition_variable wake_;
    bool ends_ = false;
    std::thread thread_; // last, since it uses the others
};

void Watcher::Watch(Period patience) {
    std::unique_lock lock(mutex_);
    const auto answered = std::make_shared<std::atomic<bool>>(true);
    while (!ends_) {
        if (answered->exchange(false)) {
            FrameLoop::Post([answered, patience, asked = Clock::now()] {
                *answered = true;
                const Period silence = Clock::now() - asked;
                if (silence > patience)
                    CrashLog::Record(QString("The game did not respond for %1 s").arg(silence.count(), 0, 'f', 1));
            });
        } else {
            qCritical("The game does not respond"); // logged now, because the system may kill the game
        }
        wake_.wait_for(lock, patience, [this] { return ends_; });
    }
}

std::unique_ptr<Watcher> watcher;

} // namespace

void StartANRSupervisor(double patience) {
    if (!watcher) watcher = std::make_unique<Watcher>(Period(patience));
}

void StopANRSupervisor() { watcher.reset(); }

} // namespace qorn::ANRSupervisor
