// The service with which the developers measure the players' way through the game. A phone's build connects it here;
// a desktop has none. Everything comes through core/MetricsManager.h.
#pragma once
#include "platform/Event.h"
#include <QString>
#include <map>

namespace Analytics {
inline Event<int> UserKnown; // the player's id
inline Event<const QString &, const std::map<QString, QString> &> Logged;
inline Event<const QString &> ScreenShown;
} // namespace Analytics
