// What counts down while armies are on their way, gather, or wait for a rally to start.
#pragma once
#include "marches/MarchType.h"
#include "state/QueueTimer.h"
#include <QPointF>

class Rally;

class MarchTimer : public QueueTimer {
  public:
    explicit MarchTimer(Node json);
    MarchTimer(std::uint64_t marchId, QPointF coordinates, March::Type marchType, int timeLeft, int realTime);

    std::uint64_t MarchID = 0;
    QPointF DestinationCoord; // in the world's grid
    March::Type MarchType = March::Type::None;

  private:
    void SetDescription();
};

class GatheringTimer : public QueueTimer {
  public:
    explicit GatheringTimer(Node json);
    std::uint64_t GatheringId = 0;
};

class StartRallyTimer : public QueueTimer {
  public:
    explicit StartRallyTimer(const Rally &rally);
    std::uint64_t RallyId;
};
