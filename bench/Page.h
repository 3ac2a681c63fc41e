// A phone's page for benchmarks of windows, drawn once before anything is measured, and the main function of such a
// benchmark.
#pragma once
#include "localization/TermTranslator.h"
#include "platform/FrameLoop.h"
#include "ui/controls/ScrollList.h"
#include "ui/theme/Theme.h"
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickWindow>
#include <benchmark/benchmark.h>

struct Page {
    // Where the screens of the ScreenManager open, unless something else is to stand there.
    explicit Page(const char *content = "ScreenManager { width: 450; height: 800 }", const char *imports = "") {
        engine.addImportPath("qrc:/");
        window.resize(450, 800);
        window.show();
        component.setData(QByteArray("import Client.Ui\n") + imports + "\nPanel { Button { text: 'Map'; icon: 'map' } "
                              + content + " }",
                          {});
        auto *panel = qobject_cast<QQuickItem *>(component.create());
        if (!panel) qFatal("%s", qUtf8Printable(component.errorString()));
        panel->setParent(&window);
        panel->setParentItem(window.contentItem());
        shown = panel->childItems().last();
        window.grabWindow();
    }

    FrameLoop::ManualTime time;
    QQmlEngine engine;
    QQuickWindow window;
    QQmlComponent component{&engine};
    QQuickItem *shown = nullptr; // the content
};

// A frame of a flick: the list moves, its rows are filled and laid out. Painting is left to a phone's graphics chip.
inline void Flick(benchmark::State &state, ScrollList &list) {
    qreal y = 0;
    for (auto _ : state) {
        y = y > list.contentHeight() - list.height() ? 0 : y + 30;
        list.setContentY(y);
        list.ensurePolished();
    }
}

// What the game loads once, at its start, does not count.
inline int RunBenchmarks(int count, char **words, void (*prepare)()) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(count, words);
    TermTranslator::Install();
    Theme::LoadFaces();
    prepare();
    benchmark::Initialize(&count, words);
    benchmark::RunSpecifiedBenchmarks();
    return 0;
}
