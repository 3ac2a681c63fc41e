// The difference between the device's clock and true time, asked of public time servers.
#pragma once
#include "platform/Routine.h"
#include <QStringList>

namespace NTPTime {

// Measures the offset and stores it in Game::m_TimeOffset. When no server answers, that stays as it was.
void GetOffset();

// Asks one server, "host" or "host:port". Throws when it gives no usable answer.
Routine<TimeSpan> TryGetOffset(QString server);

// Asked in a new random order each time.
QStringList &Servers();

} // namespace NTPTime
