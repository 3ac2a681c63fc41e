// The service that knows which advertisement brought a player, and learns how those players fare. A phone's build
// connects it here, on the main thread; a desktop has none, and what it would learn stays in the crash log.
#pragma once
#include "platform/CrashLog.h"
#include "platform/Event.h"
#include <map>

namespace Attribution {

using Values = std::map<QString, QString>;
struct Link {
    QString address, source, campaign; // the address is that which opened the game; empty for none
};

inline QString deviceId; // by which the service knows this device; the game servers are told of it

inline Event<const QString &, const QString &> StartRequested; // the player's id and the game's key, at each login
inline Event<const QString &, const Values &> Happened;
inline Event<const QString &> CurrencyChosen;      // that of the platform's store
inline Event<const QString &> UninstallTokenGiven; // by which it notices that the game has gone from the device
inline Event<const Link &> LinkFound;              // from the service: the player came by one

inline void Tell(const QString &what, const Values &values = {}) {
    CrashLog::Log("Attribution: " + what);
    Happened(what, values);
}

} // namespace Attribution
