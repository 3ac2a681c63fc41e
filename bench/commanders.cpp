// The commanders' screen with 40 commanders. It should open in under 40 ms of CPU time, a frame of sliding should take
// under 6 ms, and finding the best set among 300 pieces of equipment under 10 ms.
#include "Page.h"
#include "commanders/PlayerItems.h"
#include "commanders/gear/AutoEquip.h"
#include "commanders/screen/UIWindowCommandersFullscreen.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

namespace {

void MakeWorld() {
    Game::m_User = std::make_unique<::User>(ParseJson(R"({"id":1,"name":"Ana","side":1})").get());
    json::object definitions;
    for (int id = 1; id <= 40; ++id)
        definitions[std::to_string(id)] = {
            {"rarity", 1 + id % 4}, {"spec", "Attack"}, {"maxLevel", 40}, {"maxRank", 4}};
    const json::value all = definitions;
    Game::CommandersHandler.LoadCommanders(Node(all));
    for (Commander &commander : Game::CommandersHandler.commanders)
        commander.playerData.Level = static_cast<int>(commander.CommanderID % 30 + 1);
    const char *const types[] = {"helmet", "bodyarmor", "boots", "gauntlet", "weapon", "accessory"};
    for (int id = 1; id <= 300; ++id) {
        EquipmentItem &item = Game::EquipmentItemsDefinitions.emplace_back();
        item.ItemId = id;
        item.ItemType = types[id % 6];
        item.Levels.resize(1);
        item.Levels[0].BonusesList = {{13, static_cast<float>(id % 17)}, {14, static_cast<float>(id % 5)}};
        CommanderEquipmentItem &piece = Game::Commanders.CommanderEquipmentItems.emplace_back();
        piece.ItemId = id;
        piece.CurrentLevel = 1;
    }
}

UIWindowCommandersFullscreen *ShowCommanders(Page &page) {
    ScreenManager::Instance()->OpenScreen("Commanders Fullscreen");
    page.time.Advance(0.2);
    auto *screen = Component::FindFirst<UIWindowCommandersFullscreen>();
    if (!screen) qFatal("The screen did not open");
    return screen;
}

void OpenCommanders(benchmark::State &state) {
    Page page;
    for (auto _ : state) ShowCommanders(page);
}

void Slide(benchmark::State &state) {
    Page page;
    UIWindowCommandersFullscreen *screen = ShowCommanders(page);
    qreal x = 0;
    for (auto _ : state) {
        x = x > 9000 ? 0 : x + 30;
        screen->_portraits->setContentX(x);
        screen->_portraits->ensurePolished();
    }
}

void BestSet(benchmark::State &state) {
    const CommanderPurpose purpose("attack", *ParseJson(R"({"13":3,"14":2})"));
    for (auto _ : state)
        benchmark::DoNotOptimize(AutoEquip::ChooseEquipment(Game::CommandersHandler.commanders.front(), purpose, true));
}

} // namespace

BENCHMARK(OpenCommanders)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(Slide)->Unit(benchmark::kMillisecond);
BENCHMARK(BestSet)->Unit(benchmark::kMillisecond);

int main(int count, char **words) { return RunBenchmarks(count, words, MakeWorld); }
