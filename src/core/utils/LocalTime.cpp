#include "core/utils/LocalTime.h"
#include "platform/FrameLoop.h"
#include <QDateTime>

namespace Utils {

namespace {

std::chrono::seconds SystemOffset(DateTime utc) {
    const auto time = std::chrono::floor<std::chrono::seconds>(utc).time_since_epoch();
    return std::chrono::seconds(QDateTime::fromSecsSinceEpoch(time.count()).offsetFromUtc());
}

// The frame loop's clock has the zone of this moment; the system knows how that of another day differs.
std::chrono::seconds Offset(DateTime utc) {
    const DateTime now = FrameLoop::UtcNow();
    return std::chrono::round<std::chrono::seconds>(FrameLoop::LocalNow() - now) + SystemOffset(utc) - SystemOffset(now);
}

} // namespace

DateTime ToLocal(DateTime utc) { return utc + Offset(utc); }
DateTime ToUniversal(DateTime local) { return local - Offset(local - Offset(local)); }

} // namespace Utils
