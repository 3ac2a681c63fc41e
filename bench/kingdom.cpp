// CPU time of dragging the map of a crowded kingdom with 200 marching armies, zoomed in and out. Target: under 8 ms per
// frame. The scene is prepared in full, but not drawn.
#include "Scene.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapMarches.h"
#include "map/MapObjects.h"
#include "map/scene/TouchHandler.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"

// A city, a field or a monster on every third tile.
static void Settle(GridPosition middle) {
    int count = 0;
    for (int x = middle.x - 30; x < middle.x + 30; ++x)
        for (int y = middle.y - 90; y < middle.y + 90; ++y) {
            if ((x + y) & 1 || ++count % 3) continue;
            const std::string place = R"("x":)" + std::to_string(x) + R"(,"y":)" + std::to_string(y);
            const auto add = [&]<class Record>(std::shared_ptr<Record> record, const std::string &details) {
                record->Read(*ParseJson("{" + place + "," + details + "}"));
                CellSubscriptionManager::AddMapCacheResource(record);
            };
            if (count % 2)
                add(std::make_shared<CastleCacheResource>(),
                    R"("name":"Player )" + std::to_string(count) + R"(","level":)" + std::to_string(count % 30 + 1));
            else if (count % 4)
                add(std::make_shared<GatherPointCacheResource>(),
                    R"("type":)" + std::to_string(count % 5 + 1) + R"(,"level":4)");
            else
                add(std::make_shared<MonsterCacheResource>(), R"("level":7)");
        }
    CellSubscriptionManager::NotifyChanges();
    for (int id = 1; id <= 200; ++id) {
        const GridPosition from = middle + QPoint(id % 40 - 20, id % 60 - 30),
                           to = middle + QPoint(id % 37 - 18, 30 - id % 59);
        const QString march =
            R"({"id":%1,"type":%2,"xStart":%3,"yStart":%4,"xFinish":%5,"yFinish":%6,"real_time":9000,"time_left":8000})";
        MarchManager::AddMarch(
            *ParseJson(march.arg(id).arg(id % 14 + 1).arg(from.x).arg(from.y).arg(to.x).arg(to.y).toStdString()));
    }
    MarchManager::NotifyChanges();
}

static void Drag(benchmark::State &state) {
    Phone phone;
    Game::m_User = std::make_unique<User>(*ParseJson(R"({"id":1,"name":"Ann","k":0,"x":200,"y":300})"));
    Game::GameLoaded = true;
    const std::unique_ptr<TouchHandler> map(phone.Make<TouchHandler>("Client.Map", "KingdomMap"));
    map->_grid->Place(map->Corner(), static_cast<double>(state.range(0)) / 100);
    map->_grid->CenterGridPosition(GridPosition{200, 300});
    Settle({200, 300});
    phone.Draw();
    phone.Drag(state, [&] { return map->Corner(); });
}
BENCHMARK(Drag)
    ->Arg(34)
    ->Arg(15)
    ->ArgName("zoom")
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMillisecond)
    ->Iterations(600);

int main(int count, char **words) { return RunSceneBenchmarks(count, words); }
