// Events for changes of the client's state. Code that changes namespace Game raises one, on the main thread; components
// that show that state subscribe while they are visible:
//
//     void OnEnable() override { WhileActive(GameManager::UpdateGoldAmount.Subscribe([this](uint gold) { … })); }
//
// These are the common ones. Each subsystem has its own in a header such as marches/MarchEvents.h.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

class User;

namespace GameManager {

inline Event<::User &> InitUser;
// Another player has signed in. Each subsystem then replaces its records of what the player owns. The same player keeps
// them while reconnecting, so that nothing seems to be lost meanwhile.
inline Event<> PlayerChanged;
inline Event<> BeforeSessionEnds; // commands can still be sent to the servers
inline Event<> OnRefreshUser, OnResetData, GameLoadingHasFinished, QueuedUpdates, UpdateSpeedupWindow;
inline Event<Node> UpdateResources;
inline Event<std::uint32_t> UpdateGoldAmount;

} // namespace GameManager
