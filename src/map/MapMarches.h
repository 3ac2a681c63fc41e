// The marches that cross the part of the map in view, the player's own and everybody else's.
#pragma once
#include "marches/MarchType.h"
#include "marches/MarchWay.h"
#include "platform/Event.h"
#include "platform/Json.h"
#include "state/PlayerSide.h"
#include <QPoint>
#include <QRect>

// As with the objects on the tiles, news of a march make a new record.
struct MarchCacheResource {
    std::uint64_t MarchID = 0;
    March::Type MarchType = March::Type::None;
    int UserId = 0;
    QString UserName;
    ::PlayerSide PlayerSide = ::PlayerSide::None;
    int AllianceId = 0;
    QString AllianceAcronym;
    QPoint CoordInitMarch{-1, -1}, DestinationCoord{-1, -1}; // in the world's grid
    float Speed = 0;
    float RealTime = 0;        // seconds of the whole march
    float InitialTimeLeft = 0; // when the servers told of it
    QString TimeStamp;         // theirs
    std::uint32_t CommanderId = 0;
    March::MarchOwner Owner = March::MarchOwner::User;

    explicit MarchCacheResource(Node json);
    double TimeLeft() const; // seconds; negative once it has arrived
    QPointF Place() const;   // now, in the world's grid

  private:
    double finish_; // by FrameLoop::Now
    March::Way way_;
};

namespace MarchManager {

using MarchRecord = std::shared_ptr<const MarchCacheResource>;

const std::vector<MarchRecord> &Marches(); // those on their way, in the order in which they appeared
extern Event<> MarchesChanged;
extern Event<const MarchRecord &> MarchArrived; // it is no longer among them

void ClearMarches();
void CleanMarchesNotInView(QRect cells); // those that begin and end beyond the same edge

// For the pushes, which end with TellChanges. Nothing when the same news of it have come already.
void AddMarch(Node json);
void TellChanges();

} // namespace MarchManager
