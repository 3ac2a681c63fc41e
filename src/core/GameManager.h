// The controller of the running game. Its commands, switches and helpers are spread over the subsystems, each of which
// reopens this namespace in a header of its own; here stands what belongs to no single one.
#pragma once
#include "core/ChangeEvents.h"
#include "core/LoginParams.h"
#include "platform/FrameLoop.h"

namespace GameManager {

// Work for the main thread, in the order in which it is handed over, from any thread.
using ScheduledTask = FrameLoop::Call;
inline void ScheduleTask(ScheduledTask task) { FrameLoop::Post(std::move(task)); }

extern bool isShuttingDown; // windows skip their cleaning up
extern bool isInitialising; // see RequestManager::HasSession
extern bool isOnboardingActive;
extern bool isKickedActive, isConnectionClosed;
extern DateTime currentUserLoggedInTime;  // the servers' time
extern int onboardingCellsSubscriptionNr; // answers of the map since the tutorial went there

// The session is thrown away and begun anew: for another account, another language, after a reconnection or a kick.
// src/session/Session.cpp does it.
void InitGame(std::optional<LoginParams> loginParams = {});

void DeletePrefs();

} // namespace GameManager
