#include "platform/FrameLoop.h"
#include "platform/CrashLog.h"
#include <QAbstractAnimation>
#include <QCoreApplication>
#include <QDateTime>
#include <QTimer>
#include <cmath>
#include <map>
#include <mutex>
#include <vector>

namespace FrameLoop {

namespace {
constexpr double frameLength = 1.0 / 60;

DateTime SystemUtc() { return std::chrono::time_point_cast<TimeSpan>(std::chrono::system_clock::now()); }
double SystemNow() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}
} // namespace

struct Schedule {
    using Frames = std::map<std::uint64_t, Call>;

    static Schedule &Get() {
        static auto *schedule = new Schedule; // never destroyed: calls may still be cancelled at exit
        return *schedule;
    }

    std::map<std::pair<double, std::uint64_t>, Call> timers;
    Frames frames, frameEnds;
    std::uint64_t lastId = 0;
    double lastFrame = 0, frameTime = 0;
    bool inFrame = false;

    std::mutex postedLock;
    std::vector<Call> posted;

    bool manual = false;
    double manualNow = 0;
    DateTime manualUtc;
    TimeSpan manualZone{0};

    double skipped = 0; // seconds

    double Now() const { return manual ? manualNow : SystemNow() + skipped; }
    DateTime UtcNow() const { return manual ? manualUtc : SystemUtc() + FromSeconds(skipped); }

    Pending Add(Pending::Queue queue, double due, Call call) {
        Pending pending;
        pending.queue_ = queue;
        pending.id_ = ++lastId;
        pending.due_ = due;
        if (queue == Pending::Queue::Timer)
            timers.emplace(std::pair(due, lastId), std::move(call));
        else
            (queue == Pending::Queue::Frame ? frames : frameEnds).emplace(lastId, std::move(call));
        Wake();
        return pending;
    }

    void Remove(const Pending &pending) {
        if (pending.queue_ == Pending::Queue::Timer)
            timers.erase({pending.due_, pending.id_});
        else
            (pending.queue_ == Pending::Queue::Frame ? frames : frameEnds).erase(pending.id_);
    }

    bool Has(const Pending &pending) const {
        switch (pending.queue_) {
        case Pending::Queue::None:
            return false;
        case Pending::Queue::Timer:
            return timers.contains({pending.due_, pending.id_});
        case Pending::Queue::Frame:
            return frames.contains(pending.id_);
        case Pending::Queue::EndOfFrame:
            return frameEnds.contains(pending.id_);
        }
        return false;
    }

    static void Run(const Call &call) { CrashLog::Guarded(call); }

    bool RunPosted() {
        std::vector<Call> calls;
        {
            std::lock_guard lock(postedLock);
            calls.swap(posted);
        }
        for (const Call &call : calls) Run(call);
        return !calls.empty();
    }

    void RunDueTimers() {
        const double now = Now();
        while (!timers.empty() && timers.begin()->first.first <= now) Run(timers.extract(timers.begin()).mapped());
    }

    // Calls that are added meanwhile wait for the next frame.
    static void RunAll(Frames &calls, std::uint64_t last) {
        while (!calls.empty() && calls.begin()->first <= last) Run(calls.extract(calls.begin()).mapped());
    }

    void RunFrame() {
        inFrame = true;
        const double now = Now();
        frameTime = std::min(now - lastFrame, 0.25);
        lastFrame = now;
        RunPosted();
        RunDueTimers();
        RunAll(frames, lastId);
        RunAll(frameEnds, lastId);
        inFrame = false;
        Wake();
    }

    void Wake();
};

namespace {

// Uses Qt's animation clock, which follows the window's frames, or a plain timer if there is no window.
class FrameClock : public QAbstractAnimation {
  public:
    int duration() const override { return -1; }
    void Begin() {
        beginning_ = true;
        start();
        beginning_ = false;
    }

  protected:
    void updateCurrentTime(int) override {
        Schedule &schedule = Schedule::Get();
        // Qt also ticks inside start(), before the caller has received its Pending, and whenever a call in a frame
        // makes the window draw.
        if (beginning_ || schedule.inFrame) return;
        schedule.RunFrame();
        if (schedule.frames.empty() && schedule.frameEnds.empty()) stop();
    }

  private:
    bool beginning_ = false;
};

struct Driver {
    FrameClock frames;
    QTimer timer;
    Driver() {
        timer.setSingleShot(true);
        timer.setTimerType(Qt::PreciseTimer);
        QObject::connect(&timer, &QTimer::timeout, [] {
            Schedule::Get().RunDueTimers();
            Schedule::Get().Wake();
        });
    }
    static Driver *Get() {
        static Driver *driver = nullptr;
        if (!driver && QCoreApplication::instance()) {
            driver = new Driver;
            qAddPostRoutine([] {
                delete driver;
                driver = nullptr;
            });
        }
        return driver;
    }
};

} // namespace

void Schedule::Wake() {
    if (manual || inFrame) return;
    Driver *driver = Driver::Get();
    if (!driver) return;
    if (!(frames.empty() && frameEnds.empty()) && driver->frames.state() == QAbstractAnimation::Stopped) {
        lastFrame = Now();
        driver->frames.Begin();
    }
    if (timers.empty()) return;
    const int wait = static_cast<int>(std::ceil(std::clamp(timers.begin()->first.first - Now(), 0.0, 1e6) * 1000));
    if (!driver->timer.isActive() || driver->timer.remainingTime() > wait) driver->timer.start(wait);
}

void Pending::Cancel() {
    if (queue_ != Queue::None) Schedule::Get().Remove(*this);
    queue_ = Queue::None;
}

bool Pending::IsWaiting() const { return Schedule::Get().Has(*this); }

static void RunPostedSoon() {
    QMetaObject::invokeMethod(
        QCoreApplication::instance(), [] { Schedule::Get().RunPosted(); }, Qt::QueuedConnection);
}
Q_COREAPP_STARTUP_FUNCTION(RunPostedSoon) // for what was posted before there was an application

void Post(Call call) {
    Schedule &schedule = Schedule::Get();
    bool first = false;
    {
        std::lock_guard lock(schedule.postedLock);
        first = schedule.posted.empty();
        schedule.posted.push_back(std::move(call));
    }
    if (first && QCoreApplication::instance()) RunPostedSoon();
}

Pending OnNextFrame(Call call) { return Schedule::Get().Add(Pending::Queue::Frame, 0, std::move(call)); }
Pending AtEndOfFrame(Call call) { return Schedule::Get().Add(Pending::Queue::EndOfFrame, 0, std::move(call)); }
Pending After(double seconds, Call call) {
    return Schedule::Get().Add(Pending::Queue::Timer, Schedule::Get().Now() + std::max(seconds, 0.0), std::move(call));
}

struct Ticker::State {
    double seconds;
    double due;
    Call tick;
    Pending next;
};

Ticker::Ticker(double seconds, Call tick)
    : state_(std::make_shared<State>(State{seconds, Schedule::Get().Now(), std::move(tick), {}})) {
    state_->next = After(0, [state = std::weak_ptr(state_)] { Tick(state.lock()); });
}

void Ticker::Tick(const std::shared_ptr<State> &state) {
    if (!state) return;
    // Based on the planned time, so that ticks don't drift. Ticks missed during a long sleep are skipped.
    state->due = std::max(state->due + state->seconds, Schedule::Get().Now());
    state->next = After(state->due - Schedule::Get().Now(), [weak = std::weak_ptr(state)] { Tick(weak.lock()); });
    state->tick();
}

double Now() { return Schedule::Get().Now(); }
double FrameTime() { return Schedule::Get().frameTime; }

DateTime UtcNow() { return Schedule::Get().UtcNow(); }

static TimeSpan OffsetAt(DateTime utc) {
    const Schedule &schedule = Schedule::Get();
    if (schedule.manual) return schedule.manualZone;
    const auto seconds = std::chrono::floor<std::chrono::seconds>(utc).time_since_epoch().count();
    return std::chrono::seconds(QDateTime::fromSecsSinceEpoch(seconds).offsetFromUtc());
}

void Skip(double seconds) {
    Schedule::Get().skipped += seconds;
    Schedule::Get().Wake();
}

DateTime LocalNow() { return ToLocal(UtcNow()); }
DateTime ToLocal(DateTime utc) { return utc + OffsetAt(utc); }
DateTime ToUtc(DateTime local) { return local - OffsetAt(local - OffsetAt(local)); }

namespace {
void Clear(Schedule &schedule) {
    // Destroying a call may cancel others, so the tables are emptied before the calls are destroyed.
    auto timers = std::exchange(schedule.timers, {});
    auto frames = std::exchange(schedule.frames, {});
    auto frameEnds = std::exchange(schedule.frameEnds, {});
    std::lock_guard lock(schedule.postedLock);
    schedule.posted.clear();
}
} // namespace

ManualTime::ManualTime(DateTime utc) {
    Schedule &schedule = Schedule::Get();
    Clear(schedule);
    schedule.manual = true;
    schedule.manualNow = schedule.lastFrame = 0;
    schedule.manualUtc = utc;
    schedule.manualZone = {};
}

ManualTime::~ManualTime() {
    Clear(Schedule::Get());
    Schedule::Get().manual = false;
}

void ManualTime::Advance(double seconds) {
    Schedule &schedule = Schedule::Get();
    const double end = schedule.manualNow + seconds;
    const auto moveTo = [&schedule](double now) {
        schedule.manualUtc += FromSeconds(now - schedule.manualNow);
        schedule.manualNow = now;
    };
    if (schedule.inFrame) return moveTo(end); // simulates a call that takes this long
    while (true) {
        while (schedule.RunPosted()) {
        }
        const bool wantsFrame = !schedule.frames.empty() || !schedule.frameEnds.empty();
        const double frame = wantsFrame ? std::max(schedule.lastFrame + frameLength, schedule.manualNow) : end + 1;
        const double timer = schedule.timers.empty() ? end + 1 : schedule.timers.begin()->first.first;
        if (std::min(frame, timer) > end + 1e-9) break;
        moveTo(std::max(std::min(frame, timer), schedule.manualNow));
        if (timer <= frame)
            schedule.RunDueTimers();
        else
            schedule.RunFrame();
    }
    if (end > schedule.manualNow) moveTo(end);
}

void ManualTime::Frame() {
    Schedule &schedule = Schedule::Get();
    schedule.manualNow += frameLength;
    schedule.manualUtc += FromSeconds(frameLength);
    schedule.RunFrame();
}

void ManualTime::SetUtc(DateTime utc) { Schedule::Get().manualUtc = utc; }
void ManualTime::SetZone(TimeSpan offset) { Schedule::Get().manualZone = offset; }

} // namespace FrameLoop
