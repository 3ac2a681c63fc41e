// What a player feels on every window: how long it takes to open, and whether a long list keeps up with the finger.
// Opening is to stay under 50 ms of processor time the first time and under 5 ms later, a frame of scrolling under 4 ms.
#include "localization/TermTranslator.h"
#include "ui/controls/ScrollList.h"
#include "ui/theme/Theme.h"
#include "ui/widgets/UIComponentDynamicValuesRow.h"
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>
#include <benchmark/benchmark.h>

namespace {

struct Application {
    Application() {
        qputenv("QT_QPA_PLATFORM", "offscreen");
        qputenv("QT_QUICK_BACKEND", "software");
        static int count = 1;
        static char name[] = "widgets", *words[] = {name, nullptr};
        static QGuiApplication application(count, words);
        TermTranslator::Install();
    }
};

struct Page : Application {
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

} // namespace

BENCHMARK(Scroll)->ArgName("painted")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
