// Determines the offset of the device's clock from the true time, with public NTP servers.
#pragma once
#include "platform/Routine.h"
#include <QStringList>

namespace NTPTime {

// Stores the offset in Game::m_TimeOffset. Throws if no server answers, and leaves the offset unchanged.
Routine<> GetOffset();

// Queries one server, "host" or "host:port". Throws if there is no valid reply.
Routine<TimeSpan> TryGetOffset(QString server);

// GetOffset tries them in random order.
QStringList &Servers();

} // namespace NTPTime
