// Metrics of how players use the game. Entries go to the crash log and to the device's analytics service
// (platform/Analytics.h); RequestManager::LogMetric sends them to the game servers, too.
#pragma once
#include <QString>
#include <map>

namespace MetricsManager {

using Parameters = std::map<QString, QString>;

void SetUser(int userId);
void LogOnDevice(const QString &name, const Parameters &parameters = {});
void LogScreen(const QString &screenName);
// Measure the time between both calls, and add it to the crash log under the name, in milliseconds.
void StartTrackEvent(const QString &name);
void StopTrackEvent(const QString &name);

} // namespace MetricsManager
