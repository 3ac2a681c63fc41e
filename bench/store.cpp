// The store with 60 offers in one tab. It should open in under 40 ms of CPU time, a frame of scrolling should take
// under 4 ms, and counting the news in all tabs, which the overlay does after every change, under 1 ms.
#include "Page.h"
#include "items/ItemsHandler.h"
#include "practice/World.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/StoreDoors.h"
#include "store/StoreOffers.h"
#include "store/window/UIComponentStorePack.h"
#include "store/window/UIStorePackSection.h"
#include "ui/framework/ScreenManager.h"

namespace {

void FillStore() {
    Game::m_User = std::make_unique<::User>(ParseJson(R"({"id":1,"name":"Ana","side":1})").get());
    const practice::World world;
    Game::m_Items.SetItemDetails(world.configuration.at("gameItems"));
    json::array packs;
    for (int id = 1; id <= 60; ++id)
        packs.push_back(
            {{"internalId", id},
             {"externalId", {{"android", "pack." + std::to_string(id)}}},
             {"storeSection", "promos"},
             {"specialTitle", id % 2 ? "builderPack" : "scholarPack"},
             {"gold", 100 * id},
             {"goldWorth", 300 * id},
             {"timeLeft", 90000},
             {"showBonus", true},
             {"bonusAmount", "150"},
             {"position", id},
             {"items",
              {{{"id", "101"}, {"amount", 3}}, {{"id", "103"}, {"amount", id}}, {{"id", "251"}, {"amount", 2}}}}});
    const json::value all = packs;
    GameManager::RefreshStorePacks(all);
    if (Game::StorePackData(StoreSection::Promos).size() != 60) qFatal("The packs were not read");
}

ScrollList &ShowStore(Page &page) {
    Game::Store.IsStoreVisible = false; // the window of the previous benchmark is gone
    StoreDoors::OpenSection(StoreSection::Promos);
    page.time.Advance(0.2);
    auto *section = Component::FindFirst<UIPackListSection>();
    if (!section || section->_packScroller->RowCount() != 60) qFatal("The store did not open");
    section->_packScroller->ensurePolished();
    if (section->_packScroller->contentHeight() < 60 * 200) qFatal("The cards are not laid out");
    return *section->_packScroller;
}

void OpenStore(benchmark::State &state) {
    Page page;
    for (auto _ : state) ShowStore(page);
}

void Scroll(benchmark::State &state) {
    Page page;
    Flick(state, ShowStore(page));
}

void CountNotifications(benchmark::State &state) {
    const FrameLoop::ManualTime time;
    for (auto _ : state) benchmark::DoNotOptimize(GameManager::CountStoreNotifications().Total());
}

} // namespace

BENCHMARK(OpenStore)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(Scroll)->Unit(benchmark::kMillisecond);
BENCHMARK(CountNotifications)->Unit(benchmark::kMillisecond);

int main(int count, char **words) { return RunBenchmarks(count, words, FillStore); }
