#include "core/MetricsManager.h"
#include "platform/Analytics.h"
#include "platform/CrashLog.h"
#include "platform/FrameLoop.h"
#include <QStringList>
#include <cmath>

namespace MetricsManager {

static std::map<QString, double> running;

void SetUser(int userId) {
    CrashLog::SetCustomKey("user", QString::number(userId));
    Analytics::UserKnown(userId);
}

void LogOnDevice(const QString &name, const Parameters &parameters) {
    QStringList texts;
    for (const auto &[key, value] : parameters) texts.append(key + "=" + value);
    CrashLog::Log(texts.isEmpty() ? name : name + ": " + texts.join(", "));
    Analytics::Logged(name, parameters);
}

void LogScreen(const QString &screenName) {
    CrashLog::Log("Screen: " + screenName);
    Analytics::ScreenShown(screenName);
}

void StartTrackEvent(const QString &name) { running[name] = FrameLoop::Now(); }

void StopTrackEvent(const QString &name) {
    if (const auto found = running.extract(name))
        CrashLog::SetCustomKey(name, QString::number(std::lround((FrameLoop::Now() - found.mapped()) * 1000)));
}

} // namespace MetricsManager
