// Events for changes of marches, rallies and reinforcements. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

class Rally;
class RallyMember;
struct MarchingArmy;

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> UpdateActiveMarchesViews, UpdateIncomingMarches, UpdateReinforcements, UpdateMarchMenu,
    UpdateMarchCount, UpdateRally, OnUpdateDefensiveTroopsCount, OnUpdateReinforcements, OnUpdateRallyWindow,
    OnUpdateMarchPresets;
CHANGE_EVENT Event<std::uint64_t> OnRefreshRallyDefender;
CHANGE_EVENT Event<std::uint64_t, const RallyMember &> OnUpdateRallyMember, OnNewRallyMember;
CHANGE_EVENT Event<const Rally &> OnRemoveRallyMember;
CHANGE_EVENT Event<const MarchingArmy &> OnUpdateIncomingReinforcements;

// Not in use: never raised, or without subscribers.
CHANGE_EVENT Event<std::uint32_t> UpdateRallyMember;
CHANGE_EVENT Event<const Rally &> OnRallyStarted, OnUpdateRally;

} // namespace GameManager

#undef CHANGE_EVENT
