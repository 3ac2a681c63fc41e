// The controller of the running game. Most of its commands, flags and helpers are declared by the subsystems, which
// reopen this namespace in their own headers. This header has those that belong to no single subsystem.
#pragma once
#include "core/ChangeEvents.h"
#include "core/LoginParams.h"
#include "platform/FrameLoop.h"

namespace GameManager {

// Runs tasks on the main thread, in the order in which they were scheduled. Callable from any thread.
using ScheduledTask = FrameLoop::Call;
inline void ScheduleTask(ScheduledTask task) { FrameLoop::Post(std::move(task)); }

extern bool isShuttingDown; // windows then skip their clean-up
extern bool isInitialising; // see RequestManager::HasSession
extern bool isOnboardingActive;
extern bool isKickedActive, isConnectionClosed;
extern DateTime currentUserLoggedInTime;  // in server time
extern int onboardingCellsSubscriptionNr; // map replies since the tutorial opened the map

// Discards the session and starts a new one: for another account or language, after a reconnection or a kick.
// Implemented in src/session/Session.cpp.
void InitGame(std::optional<LoginParams> loginParams = {});

void DeletePrefs();

} // namespace GameManager
