// What a player feels on every window: how long it takes to open, and whether a long list keeps up with the finger.
// Opening is to stay under 50 ms of processor time the first time and under 5 ms later, a frame of scrolling under 4
// ms.
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "localization/TermTranslator.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/ScreenManager.h"
#include "ui/theme/Theme.h"
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>
#include <benchmark/benchmark.h>

namespace {

struct Page {
    Page() {
        engine.addImportPath("qrc:/");
        window.resize(450, 800);
        window.show();
    }
    QQuickItem *Show(QQmlComponent &component) {
        auto *item = qobject_cast<QQuickItem *>(component.create());
        if (!item) qFatal("%s", qUtf8Printable(component.errorString()));
        item->setParent(&window);
        item->setParentItem(window.contentItem());
        return item;
    }

    QQmlEngine engine;
    QQuickWindow window;
};

// One frame of a flick: the list moves by 40 units, its rows are filled and laid out. Painting is measured apart, since
// here the processor does it and on a phone the graphics chip.
void Scroll(benchmark::State &state) {
    Page page;
    QQmlComponent component(&page.engine);
    component.setData("import Client.Ui\nScrollList { width: 410; height: 700; delegate: ValueRow {} }", {});
    auto *list = static_cast<ScrollList *>(page.Show(component));
    int filled = 0;
    list->Fill<UIComponentDynamicValuesRow>(10'000, [&](UIComponentDynamicValuesRow &row, int i) {
        row.SetForDarkTextAndIcon("Player " + QString::number(i), QString::number(10'000 - i), "shield");
        ++filled;
    });
    const bool paints = state.range(0);
    page.window.grabWindow();
    qreal y = 0;
    for (auto _ : state) {
        y = y > 400'000 ? 0 : y + 40;
        list->setContentY(y);
        if (paints)
            page.window.grabWindow();
        else
            list->ensurePolished();
    }
    state.counters["filled a frame"] = benchmark::Counter(filled, benchmark::Counter::kAvgIterations);
}

// The sheet of all widgets, from the tap to the frame in which it is there: made and filled the first time, shown anew
// later. Painting it is part of that. The game has shown something before: a button, a text.
void Open(benchmark::State &state) {
    const bool isFirst = state.range(0);
    Page page;
    QQmlComponent component(&page.engine);
    component.setData("import Client.Ui\n"
                      "Panel { Button { text: 'Map'; icon: 'map' } ScreenManager { width: 450; height: 800 } }",
                      {});
    FrameLoop::ManualTime time;
    page.Show(component);
    page.window.grabWindow();
    ScreenManager *screens = ScreenManager::Instance();
    const auto open = [&] {
        screens->OpenScreen("Widgets");
        time.Advance(0.2);
        page.window.grabWindow();
        if (!screens->Current) qFatal("The screen did not open");
    };
    if (!isFirst) open();
    for (auto _ : state) {
        state.PauseTiming();
        screens->HideAll();
        time.Advance(1);
        state.ResumeTiming();
        open();
    }
}

} // namespace

BENCHMARK(Open)->ArgName("first")->Arg(1)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(Open)->ArgName("first")->Arg(0)->Unit(benchmark::kMillisecond);
BENCHMARK(Scroll)->ArgName("painted")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

int main(int count, char **words) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(count, words);
    TermTranslator::Install();
    Theme::TextFont(); // is loaded once, at the start of the game
    benchmark::Initialize(&count, words);
    benchmark::RunSpecifiedBenchmarks();
}
