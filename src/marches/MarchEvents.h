// Events for changes of marches, rallies and reinforcements. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

class Rally;
class RallyMember;
struct MarchingArmy;

namespace GameManager {

inline Event<> UpdateActiveMarchesViews, UpdateIncomingMarches, UpdateReinforcements, UpdateMarchMenu,
    UpdateMarchCount, UpdateRally, OnUpdateDefensiveTroopsCount, OnUpdateReinforcements, OnUpdateRallyWindow,
    OnUpdateMarchPresets;
inline Event<std::uint64_t> OnRefreshRallyDefender;
inline Event<std::uint64_t, const RallyMember &> OnUpdateRallyMember, OnNewRallyMember;
inline Event<const Rally &> OnRemoveRallyMember;
inline Event<const MarchingArmy &> OnUpdateIncomingReinforcements;

// Not in use: never raised, or without subscribers.
inline Event<std::uint32_t> UpdateRallyMember;
inline Event<const Rally &> OnRallyStarted, OnUpdateRally;

} // namespace GameManager
