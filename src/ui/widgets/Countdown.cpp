#include "ui/widgets/Countdown.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include <QCoreApplication>

static double SecondsTo(DateTime end) { return ToSeconds(end - Game::ServerNow()); }

// Timers end a little early or late.
static constexpr double tolerance = 0.05;

void Countdown::CountTo(DateTime end, std::function<void()> atEnd, Format format) {
    if (SecondsTo(end) < -tolerance) return Stop();
    end_ = end;
    atEnd_ = std::move(atEnd);
    format_ = std::move(format);
    Tick();
}

void Countdown::Stop(const QString &text) {
    end_.reset();
    next_.Cancel();
    setText(text);
}

void Countdown::Tick() {
    if (!end_) return;
    // The last second is shown until it is over.
    const double left = std::max(0., SecondsTo(*end_));
    const int seconds = static_cast<int>(std::min(std::ceil(left - tolerance), 1e9));
    setText(format_ ? format_(seconds) : Utils::FormatTime(seconds));
    next_ = {};
    if (!isVisible()) return;
    if (left > 0) {
        next_ = FrameLoop::After(std::max(left - std::max(seconds - 1, 0), 0.01), [this] { Tick(); });
        return;
    }
    end_.reset();
    // Deferred, so as not to interrupt the caller of CountTo().
    if (atEnd_) next_ = FrameLoop::After(0, [atEnd = std::move(atEnd_)] { atEnd(); });
}

void Countdown::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemVisibleHasChanged) {
        if (data.boolValue && !QCoreApplication::closingDown()) // deleted items may become visible for a moment
            Tick();
        else if (end_)
            next_.Cancel();
    }
    Label::itemChange(change, data);
}

#include "moc_Countdown.cpp"
