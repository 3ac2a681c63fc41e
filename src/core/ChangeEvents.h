// The events through which the client learns that its state has changed. Who changes Game raises one, on the main
// thread; who shows that state subscribes while it is open:
//
//     void OnEnable() override { WhileActive(GameManager::UpdateGoldAmount.Subscribe([this](uint gold) { … })); }
//
// Here stands what everybody needs. Each subsystem has a header of its own, such as marches/MarchEvents.h.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

class User;

#ifndef CHANGE_EVENT // the .cpp beside it makes the events themselves of the same lines
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<::User &> InitUser;
CHANGE_EVENT Event<> BeforeSessionEnds; // while the servers can still be told something
CHANGE_EVENT Event<> OnRefreshUser, OnResetData, GameLoadingHasFinished, QueuedUpdates, UpdateSpeedupWindow;
CHANGE_EVENT Event<Node> UpdateResources;
CHANGE_EVENT Event<std::uint32_t> UpdateGoldAmount;

} // namespace GameManager

#undef CHANGE_EVENT
