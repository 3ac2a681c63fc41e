// What players notice in every window: how fast it opens, and whether a long list keeps up with the finger. Targets in
// CPU time: 40 ms to open a window for the first time, even right after the start, and 5 ms later; 4 ms for a frame of
// scrolling.
#include "Page.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/ScreenManager.h"

namespace {

// One frame of a flick: moves the list by 40 units, fills its rows and lays them out. Painting is measured separately,
// since the CPU does it here, but the GPU on a phone.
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

// The sheet of all widgets, from the tap to the first frame that shows it, including painting. The first time it is
// created and filled, later only shown again. A button and a text have been drawn before.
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
