// A phone-sized window for benchmarks of screens, drawn once before anything is measured, and the main function of such
// benchmarks.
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
    // The content is a ScreenManager unless another QML item is given.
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

// Measures one frame of a flick: moving the list, filling and laying out its rows. Leaves out painting, which a phone's
// GPU does.
inline void Flick(benchmark::State &state, ScrollList &list) {
    qreal y = 0;
    for (auto _ : state) {
        y = y > list.contentHeight() - list.height() ? 0 : y + 30;
        list.setContentY(y);
        list.ensurePolished();
    }
}

// Loads what the game loads once at its start, which is not measured, and runs all benchmarks.
inline int RunBenchmarks(int count, char **words, void (*prepare)()) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(count, words);
    TermTranslator::Install();
    Theme::LoadFonts();
    prepare();
    benchmark::Initialize(&count, words);
    benchmark::RunSpecifiedBenchmarks();
    return 0;
}
