// A tap on the map. The window of a city and the selection of an army out of 60 kinds of troops should each open in
// under 40 ms of CPU time, and moving a slider should take under 2 ms.
#include "Page.h"
#include "city/City.h"
#include "commanders/Commander.h"
#include "map/CellSubscriptionManager.h"
#include "map/KingdomTile.h"
#include "map/MapDoors.h"
#include "map/MapObjects.h"
#include "marches/selection/TroopTypeWithSliderComponent.h"
#include "marches/selection/UIWindowSelectTroops.h"
#include "research/PlayerTroops.h"
#include "research/Troop.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

namespace {

void MakeWorld() {
    Game::m_User = std::make_unique<::User>(*ParseJson(R"({"id":1,"name":"Ann","k":0,"x":200,"y":300,"side":1})"));
    json::object definitions, owned;
    for (int id = 1; id <= 12; ++id) definitions[std::to_string(id)] = {{"rarity", 1 + id % 4}, {"maxLevel", 40}};
    const json::value all = definitions;
    Game::CommandersHandler.LoadCommanders(Node(all));
    for (std::size_t i = 0; i < Game::CommandersHandler.commanders.size(); ++i) {
        Game::CommandersHandler.commanders[i].CommanderID = static_cast<std::uint32_t>(i + 1);
        Game::CommandersHandler.commanders[i].playerData.Level = 20;
    }
    TroopsData troops;
    for (std::uint32_t tier = 1; tier <= 15; ++tier)
        for (std::uint32_t type = 1; type <= 4; ++type) {
            Troop &troop = GameManager::troops.emplace_back();
            troop.Tier = tier, troop.Type = type;
            troop.Load = 20, troop.RealSpeed = 1;
            troops.AddTroop(tier, type, 900);
        }
    Game::UserTroops.Set(troops);
    Game::City.m_MarchSize = 20000;
    const auto castle = std::make_shared<CastleCacheResource>();
    castle->Read(*ParseJson(R"({"x":210,"y":300,"id":9,"name":"Kim","level":7,"power":1200,"kills":3,"avatarId":2,
                                "side":2,"allianceId":7,"allianceAcronym":"ABC","allianceName":"Abc"})"));
    CellSubscriptionManager::AddMapCacheResource(castle);
}

void WaitForScreen(Page &page) {
    page.time.Advance(0.2);
    if (!ScreenManager::Instance()->Current) qFatal("The screen did not open");
}

void OpenCity(benchmark::State &state) {
    Page page;
    for (auto _ : state) {
        MapDoors::OpenTile(WorldTile({210, 300}));
        WaitForScreen(page);
    }
}

UIWindowSelectTroops *ShowTroops(Page &page) {
    GameManager::OpenWindowSelectTroops({.Type = March::Type::Attack, .Target = WorldTile({210, 300})});
    WaitForScreen(page);
    auto *screen = dynamic_cast<UIWindowSelectTroops *>(ScreenManager::Instance()->Current);
    screen->_troops->ensurePolished(); // makes the rows in sight
    return screen;
}

void OpenTroops(benchmark::State &state) {
    Page page;
    for (auto _ : state) ShowTroops(page);
}

void MoveSlider(benchmark::State &state) {
    Page page;
    ScrollList &list = *ShowTroops(page)->_troops;
    const auto *row = qobject_cast<TroopTypeWithSliderComponent *>(list.itemAtIndex(0));
    if (!row) qFatal("There is no row");
    int count = 0;
    for (auto _ : state) {
        row->OnUserChangedTroopCount(++count % 900);
        list.ensurePolished();
    }
}

} // namespace

BENCHMARK(OpenCity)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(OpenTroops)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(MoveSlider)->Unit(benchmark::kMillisecond);

int main(int count, char **words) { return RunBenchmarks(count, words, MakeWorld); }
