#include "marches/own/GatheredLoad.h"
#include "ava/AvAGameEvent.h"
#include "marches/OwnMarches.h"
#include "state/Resource.h"

std::int64_t GatheredLoad(const PlayerGathering &gathering) {
    const bool isWagon = ResourcesTypes::GetMapGatherResourceType(gathering.TileType) == ResourcesTypes::WAGON;
    const double gathered =
        Game::GetGathered(FrameLoop::UtcNow() - gathering.StartTime, double{gathering.Speed}, isWagon);
    return static_cast<std::int64_t>(std::min<double>(gathering.CurrentAmount + gathered, gathering.TotalAmount));
}
