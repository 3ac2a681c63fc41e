#include "map/MapMarches.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapFields.h"
#include "platform/FrameLoop.h"
#include "state/Game.h"
#include "state/User.h"

MarchCacheResource::MarchCacheResource(Node json) {
    Read(json);
    const User *user = Game::m_User.get();
    if (user) PlayerSide = user->PlayerSide;
    MapFields{json}("updatedAt", TimeStamp)("userName", UserName)("userId", UserId)("playerSide", PlayerSide)(
        "userAllianceId", AllianceId);
    if (user && UserId != user->Id)
        Owner = AllianceId == user->AllianceId ? March::MarchOwner::Alliance : March::MarchOwner::Enemy;
}

namespace MarchManager {

static std::vector<MarchRecord> marches;
static bool haveChanged = false;
static FrameLoop::Pending nextArrival;

const std::vector<MarchRecord> &Marches() { return marches; }

void NotifyChanges() {
    if (!std::exchange(haveChanged, false)) return;
    nextArrival.Cancel();
    const auto next = std::min_element(marches.begin(), marches.end(), [](const MarchRecord &a, const MarchRecord &b) {
        return a->Timer->SecondsLeft() < b->Timer->SecondsLeft();
    });
    if (next != marches.end())
        nextArrival = FrameLoop::After(std::max(0.0, (*next)->Timer->SecondsLeft()), [march = *next] {
            haveChanged = std::erase(marches, march) != 0;
            MarchArrived(march);
            NotifyChanges();
        });
    MarchesChanged();
}

void AddMarch(Node json) {
    auto march = std::make_shared<const MarchCacheResource>(json);
    const auto known =
        std::find_if(marches.begin(), marches.end(), [&](const MarchRecord &other) { return other->Id == march->Id; });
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
    NotifyChanges();
}

void ClearMarches() {
    RemoveIf([](const MarchRecord &) { return true; });
}

void RemoveReturning(std::uint64_t id) {
    constexpr double aboutToArrive = 2; // seconds: the servers' clock may be ahead
    RemoveIf([id](const MarchRecord &march) { return march->Id == id && march->Timer->SecondsLeft() > aboutToArrive; });
}

void CleanMarchesNotInView(QRect cells) {
    RemoveIf([cells](const MarchRecord &march) {
        const QPoint from = CellSubscriptionManager::GridToCell(march->Way.From());
        const QPoint to = CellSubscriptionManager::GridToCell(march->Way.To());
        return std::min(from.x(), to.x()) > cells.right() || std::max(from.x(), to.x()) < cells.left()
               || std::min(from.y(), to.y()) > cells.bottom() || std::max(from.y(), to.y()) < cells.top();
    });
}

} // namespace MarchManager
