// The countdowns of armies that march, gather, or wait for a rally to start.
#pragma once
#include "marches/MarchType.h"
#include "state/Positions.h"
#include "state/QueueTimer.h"

class Rally;

class MarchTimer : public QueueTimer {
  public:
    MarchTimer() = default;
    MarchTimer(std::uint64_t marchId, March::Type marchType, GridPosition destination, const QueueTimer &times);
    void UpdateFrom(const MarchTimer &news);

    std::uint64_t MarchID = 0;
    March::Type MarchType = March::Type::None;
};

class GatheringTimer : public QueueTimer {
  public:
    GatheringTimer() = default;
    GatheringTimer(int tileType, GridPosition place, const QueueTimer &times);
    void UpdateFrom(const GatheringTimer &news);
};

class StartRallyTimer : public QueueTimer {
  public:
    explicit StartRallyTimer(const Rally &rally);
    std::uint64_t RallyId;
};
