#include "map/CellSubscriptionManager.h"
#include "map/MapMarches.h"
#include "map/MapObjects.h"
#include "map/MapRequests.h"
#include <unordered_map>

namespace CellSubscriptionManager {

namespace {

struct Cell {
    std::vector<MapRecord> objects; // at most one per tile
    bool isLoaded = false;
    Routine<> subscribing; // cancelled if the cell is dropped before its turn
};

constexpr int cellsOnX = KingdomsHandler::KingdomWidth / CellWidth * KingdomsHandler::KingdomsOnX;
constexpr QRect world(0, 0, cellsOnX, 1 << 20);

QRect area; // the subscribed cells
// The same cells by id. Never deleted: cancelling requests at exit would use objects that are already destroyed.
auto &cells = *new std::unordered_map<int, Cell>;
QPointF centre; // around which the cells were chosen
std::vector<QPoint> changed;
FrameLoop::Pending leaving;

Cell *CellAt(GridPosition position) {
    const QPoint cell = GridToCell(position);
    return area.contains(cell) ? &cells[GetCellId(cell)] : nullptr;
}

void MarkChanged(QPoint cell) {
    if (std::find(changed.begin(), changed.end(), cell) == changed.end()) changed.push_back(cell);
}

// Ids of the cells in one area but not in the other.
std::vector<int> Without(QRect all, QRect without) {
    std::vector<int> ids;
    for (int x = all.left(); x <= all.right(); ++x)
        for (int y = all.top(); y <= all.bottom(); ++y)
            if (!without.contains(x, y)) ids.push_back(GetCellId({x, y}));
    return ids;
}

void SubscribeTo(QRect next, bool isLast) {
    const std::vector<int> dropped = Without(area, next);
    std::vector<int> added = Without(next, area);
    const bool isFirst = area.isEmpty();
    area = next;
    for (const int id : dropped) {
        cells.erase(id);
        MarkChanged(CellOfId(id));
    }
    if (!dropped.empty()) StartRoutine(RequestManager::UnsubscribeOnMapZone(dropped, isLast));
    // The middle of the view first: on a slow connection the outermost cells arrive many round trips later.
    const QPoint middle = GridToCell(GridPosition::Nearest(centre));
    std::ranges::stable_sort(added, {}, [middle](int id) {
        const QPoint way = CellOfId(id) - middle;
        return QPoint::dotProduct(way, way);
    });
    for (const int id : added)
        cells[id].subscribing = RequestManager::SubscribeOnMapZones({id}, isFirst && id == added.front());
    NotifyChanges();
}

} // namespace

QPoint GridToCell(GridPosition position) {
    return {static_cast<int>(std::floor(position.x / double(CellWidth))),
            static_cast<int>(std::floor(position.y / double(CellHeight)))};
}
int GetCellId(QPoint cell) { return cell.x() + cell.y() * cellsOnX; }
QPoint CellOfId(int id) { return {id % cellsOnX, id / cellsOnX}; }

void FollowView(QPointF place, QSizeF tiles) {
    const bool returns = leaving.IsWaiting();
    leaving.Cancel();
    if (!RequestManager::HasSession()) return;
    if (returns)
        for (auto &[id, cell] : cells) // the servers may have failed to send some
            if (!cell.isLoaded && cell.subscribing.IsDone())
                cell.subscribing = RequestManager::SubscribeOnMapZones({id}, false);
    const QPointF way = place - centre;
    if (!area.isEmpty() && way.x() <= tiles.width() / 2 && way.x() >= -CellWidth / 2
        && std::abs(way.y()) <= CellHeight / 2)
        return;
    centre = place;
    const GridPosition middle{static_cast<int>(place.x()), static_cast<int>(place.y())};
    const QPoint reach(static_cast<int>(tiles.width()) + CellWidth, static_cast<int>(tiles.height()) + CellHeight);
    SubscribeTo(QRect(GridToCell(middle - reach), GridToCell(middle + reach)) & world, false);
    MarchManager::CleanMarchesNotInView(area);
}

void LeaveView() {
    constexpr double keeping = 60; // seconds: the whole view costs more bytes than its news of several minutes
    leaving = FrameLoop::After(keeping, [] {
        SubscribeTo({}, true);
        MarchManager::ClearMarches();
    });
}

void Reset() {
    leaving.Cancel();
    for (const int id : Without(area, {})) MarkChanged(CellOfId(id));
    area = {};
    cells.clear();
    NotifyChanges();
    MarchManager::ClearMarches();
}

MapRecord GetMapCachedResourceForGridPosition(GridPosition position) {
    if (const Cell *cell = CellAt(position))
        for (const MapRecord &record : cell->objects)
            if (record->GridPosition == position) return record;
    return nullptr;
}

bool IsLoaded(QPoint cell) { return area.contains(cell) && cells[GetCellId(cell)].isLoaded; }

bool IsLoaded(int realKingdomId) {
    return std::ranges::all_of(cells, [realKingdomId](const auto &entry) {
        const QPoint cell = CellOfId(entry.first);
        const GridPosition corner{cell.x() * CellWidth, cell.y() * CellHeight};
        return entry.second.isLoaded || Game::m_Kingdoms.GetRealKingdomId(corner) != realKingdomId;
    });
}

void AddMapCacheResource(MapRecord record) {
    Cell *cell = CellAt(record->GridPosition);
    if (!cell) return;
    MarkChanged(GridToCell(record->GridPosition));
    for (MapRecord &known : cell->objects)
        if (known->GridPosition == record->GridPosition) {
            known = std::move(record);
            return;
        }
    cell->objects.push_back(std::move(record));
}

void RemoveMapCacheResourceFromGridPosition(GridPosition position) {
    Cell *cell = CellAt(position);
    if (cell && std::erase_if(cell->objects, [=](const MapRecord &r) { return r->GridPosition == position; }))
        MarkChanged(GridToCell(position));
}

void SetLoaded(int cellId) {
    if (!area.contains(CellOfId(cellId))) return;
    cells[cellId].isLoaded = true;
    MarkChanged(CellOfId(cellId));
}

void NotifyChanges() {
    for (const QPoint cell : std::exchange(changed, {})) CellChanged(cell);
}

std::vector<MapRecord> GetAllResourcesOfType(MapCacheResource::ResourceType type, int level, int realKingdomId) {
    using Type = MapCacheResource::ResourceType;
    const auto isOfType = [type](const MapCacheResource &record) {
        switch (type) {
        case Type::Monster:
            return dynamic_cast<const MonsterCacheResource *>(&record) != nullptr;
        case Type::Fort:
            return dynamic_cast<const MonsterFortCacheResource *>(&record) != nullptr;
        case Type::GoldKvK:
        case Type::Monument:
            return record.MapResourceType() == type; // also where somebody gathers
        case Type::Empty:
        case Type::Arena:
            return false;
        default:
            return record.MapResourceType() == type && dynamic_cast<const GatherPointCacheResource *>(&record);
        }
    };
    std::vector<MapRecord> found;
    for (const auto &[id, cell] : cells)
        for (const MapRecord &record : cell.objects)
            if (isOfType(*record) && (level <= 0 || record->Level == level)
                && (realKingdomId <= 0 || Game::m_Kingdoms.GetRealKingdomId(record->GridPosition) == realKingdomId))
                found.push_back(record);
    std::sort(found.begin(), found.end(),
              [](const MapRecord &a, const MapRecord &b) { return a->DistanceToPlayer() < b->DistanceToPlayer(); });
    return found;
}

} // namespace CellSubscriptionManager
