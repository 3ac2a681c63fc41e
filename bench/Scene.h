// A phone's display for benchmarks of a whole scene, and the main function of such benchmarks. Qt Quick prepares the
// scene in full, but renders it with the null backend, which draws nothing.
#pragma once
#include <QGuiApplication>
#include <QMouseEvent>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickWindow>
#include <benchmark/benchmark.h>
#include <cmath>

struct Phone {
    QQmlEngine engine;
    QQuickWindow window;

    Phone() {
        engine.addImportPath("qrc:/");
        window.resize(1080, 2340);
        window.show();
        Draw();
    }
    template<class Scene> Scene *Make(const char *module, const char *type) {
        QQmlComponent component(&engine);
        component.setData(QByteArray("import QtQuick\nimport ") + module + "\n" + type
                              + " { anchors.fill: undefined; width: 450; height: 975; scale: 2.4; "
                                "transformOrigin: Item.TopLeft; visible: true }",
                          {});
        auto *scene = qobject_cast<Scene *>(component.create());
        if (!scene) qFatal("%s", qUtf8Printable(component.errorString()));
        scene->setParentItem(window.contentItem());
        return scene;
    }
    void Draw() {
        bool drawn = false;
        const auto waiting = QObject::connect(&window, &QQuickWindow::frameSwapped, qGuiApp, [&] { drawn = true; });
        window.update();
        while (!drawn) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        QObject::disconnect(waiting);
    }
    // Drags the scene around with a finger.
    void Drag(benchmark::State &state, const std::function<QPointF()> &corner) {
        const auto send = [&](QEvent::Type type, QPointF at) {
            QMouseEvent event(type, at, at, Qt::LeftButton, Qt::LeftButton, {});
            QCoreApplication::sendEvent(&window, &event);
        };
        send(QEvent::MouseButtonPress, {540, 1170});
        const QPointF before = corner();
        int step = 0;
        for (auto _ : state) {
            if (++step == 50 && corner() == before) state.SkipWithError("Nothing moves.");
            send(QEvent::MouseMove, {540 + 520 * std::sin(step * 0.03), 1170 + 1100 * std::cos(step * 0.021)});
            Draw();
        }
    }
};

inline int RunSceneBenchmarks(int count, char **words) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QSG_RENDER_LOOP", "basic");
    qputenv("QT_QUICK_BACKEND", "rhi");
    QQuickWindow::setGraphicsApi(QSGRendererInterface::NullRhi);
    const QGuiApplication application(count, words);
    benchmark::Initialize(&count, words);
    benchmark::RunSpecifiedBenchmarks();
    return 0;
}
