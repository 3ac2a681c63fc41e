// What the developers measure of a player's way through the game. Entries stay on the device, in the crash log and with
// its analytics service (platform/Analytics.h); RequestManager::LogMetric also tells the servers.
#pragma once
#include <QString>
#include <map>

namespace MetricsManager {

using Parameters = std::map<QString, QString>;

void SetUser(int userId);
void LogOnDevice(const QString &name, const Parameters &parameters = {});
void LogScreen(const QString &screenName);
// Measures how long something takes; the time goes to the crash log under the name.
void StartTrackEvent(const QString &name);
void StopTrackEvent(const QString &name);

} // namespace MetricsManager
