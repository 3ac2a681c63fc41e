// What a player feels on every window: how long it takes to open, and whether a long list keeps up with the finger.
// Opening is to stay under 40 ms of processor time, also for the first window after the start, and under 5 ms later; a
// frame of scrolling under 4 ms.
#include "Page.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/ScreenManager.h"

namespace {

// One frame of a flick: the list moves by 40 units, its rows are filled and laid out. Painting is measured apart, since
// here the processor does it and on a phone the graphics chip.
void Scroll(benchmark::State &state) {
    Page page("ScrollList { width: 410; height: 700; delegate: ValueRow {} }", "import Client.Bonuses");
    auto *list = static_cast<ScrollList *>(page.shown);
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
    ScreenManager *screens = ScreenManager::Instance();
    const auto open = [&] {
        screens->OpenScreen("Widgets");
        page.time.Advance(0.2);
        page.window.grabWindow();
        if (!screens->Current) qFatal("The screen did not open");
    };
    if (!isFirst) open();
    for (auto _ : state) {
        state.PauseTiming();
        screens->HideAll();
        page.time.Advance(1);
        state.ResumeTiming();
        open();
    }
}

} // namespace

BENCHMARK(Open)->ArgName("first")->Arg(1)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(Open)->ArgName("first")->Arg(0)->Unit(benchmark::kMillisecond);
BENCHMARK(Scroll)->ArgName("painted")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

int main(int count, char **words) {
    return RunBenchmarks(count, words, [] {});
}
