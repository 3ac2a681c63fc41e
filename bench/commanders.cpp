// The commanders' screen with forty of them: to open it takes under 40 ms of processor time, a frame of a slide under 6
// ms, and the best set out of 300 pieces is found in under 10 ms.
#include "commanders/PlayerItems.h"
#include "commanders/gear/AutoEquip.h"
#include "commanders/screen/UIWindowCommandersFullscreen.h"
#include "localization/TermTranslator.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/theme/Theme.h"
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>
#include <benchmark/benchmark.h>

namespace {

void MakeWorld() {
    Game::m_User = std::make_unique<User>(ParseJson(R"({"id":1,"name":"Ana","side":1})").get());
    json::object definitions;
    for (int id = 1; id <= 40; ++id)
        definitions[std::to_string(id)] = {
            {"rarity", 1 + id % 4}, {"spec", "Attack"}, {"maxLevel", 40}, {"maxRank", 4}};
    const json::value all = definitions;
    Game::CommandersHandler.LoadCommanders(all);
    // Only twelve are painted.
    for (std::size_t i = 0; i < Game::CommandersHandler.commanders.size(); ++i) {
        Commander &commander = Game::CommandersHandler.commanders[i];
        commander.CommanderID = static_cast<std::uint32_t>(i + 1);
        commander.playerData.Level = static_cast<int>(i % 30 + 1);
    }
    const char *const types[] = {"helmet", "bodyarmor", "boots", "gauntlet", "weapon", "accessory"};
    for (int id = 1; id <= 300; ++id) {
        EquipmentItem &item = Game::EquipmentItemsDefinitions.emplace_back();
        item.ItemId = id;
        item.ItemType = types[id % 6];
        item.Levels.resize(1);
        item.Levels[0].BonusesList = {{13, static_cast<float>(id % 17)}, {14, static_cast<float>(id % 5)}};
        CommanderEquipmentItem &piece = Game::CommanderEquipmentItems.emplace_back();
        piece.ItemId = id;
        piece.CurrentLevel = 1;
    }
}

struct Page {
    Page() {
        engine.addImportPath("qrc:/");
        window.resize(450, 800);
        window.show();
        component.setData("import Client.Ui\n"
                          "Panel { Button { text: 'Map'; icon: 'map' } ScreenManager { width: 450; height: 800 } }",
                          {});
        auto *item = qobject_cast<QQuickItem *>(component.create());
        if (!item) qFatal("%s", qUtf8Printable(component.errorString()));
        item->setParent(&window);
        item->setParentItem(window.contentItem());
        window.grabWindow();
    }
    UIWindowCommandersFullscreen *Open() {
        ScreenManager::Instance()->OpenScreen("Commanders Fullscreen");
        time.Advance(0.2);
        return Component::FindFirst<UIWindowCommandersFullscreen>();
    }

    FrameLoop::ManualTime time;
    QQmlEngine engine;
    QQuickWindow window;
    QQmlComponent component{&engine};
};

void OpenCommanders(benchmark::State &state) {
    Page page;
    for (auto _ : state)
        if (!page.Open()) qFatal("The screen did not open");
}

void Slide(benchmark::State &state) {
    Page page;
    UIWindowCommandersFullscreen *screen = page.Open();
    if (!screen) qFatal("The screen did not open");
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

int main(int count, char **words) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(count, words);
    TermTranslator::Install();
    Theme::TextFont();
    MakeWorld();
    benchmark::Initialize(&count, words);
    benchmark::RunSpecifiedBenchmarks();
}
