// The attribution service, which finds out which advertisement brought a player and how those players progress. A phone
// build connects it here, on the main thread; a desktop has none and only writes the events to the crash log.
#pragma once
#include "platform/CrashLog.h"
#include "platform/Event.h"
#include <map>

namespace Attribution {

using Values = std::map<QString, QString>;
struct Link {
    QString address, source, campaign; // the address is the link that opened the game, if any
};

inline QString deviceId; // the service's id for this device; also sent to the game servers

inline Event<const QString &, const QString &> StartRequested; // the player's id and the game's key, at each login
inline Event<const QString &, const Values &> Logged;
inline Event<const QString &> CurrencyChosen;      // the currency of the platform's store
inline Event<const QString &> UninstallTokenGiven; // the push token, by which the service detects an uninstall
inline Event<const Link &> LinkFound;              // raised by the back end if a link brought the player

inline void Log(const QString &what, const Values &values = {}) {
    CrashLog::Log("Attribution: " + what);
    Logged(what, values);
}

} // namespace Attribution
