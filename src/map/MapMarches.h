// The marches that cross the part of the map in view, the player's own and everybody else's.
#pragma once
#include "marches/Army.h"
#include "platform/Event.h"
#include "state/PlayerSide.h"
#include <QPoint>
#include <QRect>

// Immutable like the records of the tiles: an update of a march creates a new record.
struct MarchCacheResource : MarchingArmy {
    int UserId = 0;
    QString UserName;
    ::PlayerSide PlayerSide = ::PlayerSide::None;
    int AllianceId = 0;
    QString TimeStamp; // of the last update, as the servers write it
    March::MarchOwner Owner = March::MarchOwner::User;

    explicit MarchCacheResource(Node json);
};

namespace MarchManager {

using MarchRecord = std::shared_ptr<const MarchCacheResource>;

const std::vector<MarchRecord> &Marches(); // in order of appearance
extern Event<> MarchesChanged;
extern Event<const MarchRecord &> MarchArrived; // raised after its removal from Marches()

void ClearMarches();
void CleanMarchesNotInView(QRect cells); // removes those that start and end beyond the same edge
void CallOff(std::uint64_t id);          // removes a march that has turned back, unless it is about to arrive

// For push handlers, which must call TellChanges at the end. AddMarch ignores an update that it has received before.
void AddMarch(Node json);
void TellChanges();

} // namespace MarchManager
