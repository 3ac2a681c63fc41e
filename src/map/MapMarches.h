// The marches that cross the part of the map in view, the player's own and everybody else's.
#pragma once
#include "marches/Army.h"
#include "platform/Event.h"
#include "state/PlayerSide.h"
#include <QPoint>
#include <QRect>

// As with the objects on the tiles, news of a march make a new record.
struct MarchCacheResource : MarchingArmy {
    int UserId = 0;
    QString UserName;
    ::PlayerSide PlayerSide = ::PlayerSide::None;
    int AllianceId = 0;
    QString TimeStamp; // the servers'
    March::MarchOwner Owner = March::MarchOwner::User;

    explicit MarchCacheResource(Node json);
};

namespace MarchManager {

using MarchRecord = std::shared_ptr<const MarchCacheResource>;

const std::vector<MarchRecord> &Marches(); // those on their way, in the order in which they appeared
extern Event<> MarchesChanged;
extern Event<const MarchRecord &> MarchArrived; // it is no longer among them

void ClearMarches();
void CleanMarchesNotInView(QRect cells); // those that begin and end beyond the same edge
void CallOff(std::uint64_t id);          // has turned back; what is about to arrive does so

// For the pushes, which end with TellChanges. Nothing when the same news of it have come already.
void AddMarch(Node json);
void TellChanges();

} // namespace MarchManager
