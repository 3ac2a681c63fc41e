// The difference between the device's clock and true time, asked of public time servers.
#pragma once
#include "platform/Routine.h"
#include <QStringList>

namespace NTPTime {

// Stores the offset in Game::m_TimeOffset. Throws when no server answers; the offset then stays as it was.
Routine<> GetOffset();

// Asks one server, "host" or "host:port". Throws when it gives no usable answer.
Routine<TimeSpan> TryGetOffset(QString server);

// Asked in a new random order each time.
QStringList &Servers();

} // namespace NTPTime
