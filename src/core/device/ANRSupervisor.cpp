#include "core/device/ANRSupervisor.h"
#include "platform/CrashLog.h"
#include "platform/FrameLoop.h"
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>

namespace qorn::ANRSupervisor {

namespace {

using Clock = std::chrono::steady_clock;
using Period = std::chrono::duration<double>;

void Watch(const std::stop_token &stop, Period patience) {
    std::mutex mutex;
    std::condition_variable_any wake;
    std::unique_lock lock(mutex);
    const auto answered = std::make_shared<std::atomic<bool>>(true);
    while (!stop.stop_requested()) {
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
        wake.wait_for(lock, stop, patience, [] { return false; });
    }
}

std::jthread watcher;

} // namespace

void StartANRSupervisor(double patience) {
    if (!watcher.joinable()) watcher = std::jthread(Watch, Period(patience));
}

void StopANRSupervisor() { watcher = {}; }

} // namespace qorn::ANRSupervisor
