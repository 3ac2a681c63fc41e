#include "map/MapMarches.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapFields.h"
#include "platform/FrameLoop.h"
#include "state/Game.h"
#include "state/User.h"

MarchCacheResource::MarchCacheResource(Node json) {
    const User *user = Game::m_User.get();
    if (user) PlayerSide = user->PlayerSide;
    const MapFields fields(json);
    fields("updatedAt", TimeStamp)("userName", UserName)("id", MarchID)("type", MarchType)("userId", UserId)(
        "playerSide", PlayerSide)("userAllianceId", AllianceId)("userAllianceAcronym", AllianceAcronym)("speed", Speed)(
        "real_time", RealTime)("commanderId", CommanderId)("time_left", InitialTimeLeft);
    CoordInitMarch = {fields.Coordinate("xStart"), fields.Coordinate("yStart")};
    DestinationCoord = {fields.Coordinate("xFinish"), fields.Coordinate("yFinish")};
    finish_ = FrameLoop::Now() + InitialTimeLeft;
    way_ = March::Way(CoordInitMarch, DestinationCoord);
    if (user && UserId != user->Id)
        Owner = AllianceId == user->AllianceId ? March::MarchOwner::Alliance : March::MarchOwner::Enemy;
}

double MarchCacheResource::TimeLeft() const { return finish_ - FrameLoop::Now(); }

QPointF MarchCacheResource::Place() const { return way_.PlaceAt(RealTime > 0 ? 1 - TimeLeft() / RealTime : 1); }

namespace MarchManager {

Event<> MarchesChanged;
Event<const MarchRecord &> MarchArrived;

static std::vector<MarchRecord> marches;
static bool haveChanged = false;
static FrameLoop::Pending nextArrival;

const std::vector<MarchRecord> &Marches() { return marches; }

void TellChanges() {
    if (!std::exchange(haveChanged, false)) return;
    nextArrival.Cancel();
    const auto next = std::min_element(marches.begin(), marches.end(), [](const MarchRecord &a, const MarchRecord &b) {
        return a->TimeLeft() < b->TimeLeft();
    });
    if (next != marches.end())
        nextArrival = FrameLoop::After(std::max(0.0, (*next)->TimeLeft()), [march = *next] {
            haveChanged = std::erase(marches, march) != 0;
            MarchArrived(march);
            TellChanges();
        });
    MarchesChanged();
}

void AddMarch(Node json) {
    auto march = std::make_shared<const MarchCacheResource>(json);
    const auto known = std::find_if(marches.begin(), marches.end(),
                                    [&](const MarchRecord &other) { return other->MarchID == march->MarchID; });
    if (known == marches.end())
        marches.push_back(std::move(march));
    else if (march->TimeStamp.isEmpty() || march->TimeStamp == (*known)->TimeStamp)
        return;
    else
        *known = std::move(march);
    haveChanged = true;
}

static void RemoveIf(const std::function<bool(const MarchRecord &)> &isGone) {
    haveChanged |= std::erase_if(marches, isGone) != 0;
    TellChanges();
}

void ClearMarches() {
    RemoveIf([](const MarchRecord &) { return true; });
}

void CleanMarchesNotInView(QRect cells) {
    RemoveIf([cells](const MarchRecord &march) {
        const QPoint from = CellSubscriptionManager::GridToCell(march->CoordInitMarch);
        const QPoint to = CellSubscriptionManager::GridToCell(march->DestinationCoord);
        return std::min(from.x(), to.x()) > cells.right() || std::max(from.x(), to.x()) < cells.left()
               || std::min(from.y(), to.y()) > cells.bottom() || std::max(from.y(), to.y()) < cells.top();
    });
}

} // namespace MarchManager
