// Events for the analytics service, which shows the developers how players use the game. A phone build connects it
// here; a desktop has none. All events are raised by core/MetricsManager.h.
#pragma once
#include "platform/Event.h"
#include <QString>
#include <map>

namespace Analytics {
inline Event<int> UserKnown; // the player's id
inline Event<const QString &, const std::map<QString, QString> &> Logged;
inline Event<const QString &> ScreenShown;
} // namespace Analytics
