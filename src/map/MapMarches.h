// The marches that cross the part of the map in view, the player's own and everybody else's.
#pragma once
#include "marches/Army.h"
#include "platform/Event.h"
#include "state/PlayerSide.h"
#include <QRect>

// Immutable, like the records of tiles: an update creates a new record.
struct MarchCacheResource : MarchingArmy {
    int UserId = 0;
    QString UserName;
    ::PlayerSide PlayerSide = ::PlayerSide::None;
    int AllianceId = 0;
    QString TimeStamp; // of the last update
    March::MarchOwner Owner = March::MarchOwner::User;

    explicit MarchCacheResource(Node json);
};

namespace MarchManager {

using MarchRecord = std::shared_ptr<const MarchCacheResource>;

const std::vector<MarchRecord> &Marches(); // in order of appearance
inline Event<> MarchesChanged;
inline Event<const MarchRecord &> MarchArrived; // already removed from Marches()

void ClearMarches();
void CleanMarchesNotInView(QRect cells); // those that start and end beyond the same edge
void RemoveReturning(std::uint64_t id);  // drops a march that turned back, unless about to arrive

// For push handlers, which must call NotifyChanges at the end. AddMarch ignores repeated updates.
void AddMarch(Node json);
void NotifyChanges();

} // namespace MarchManager
