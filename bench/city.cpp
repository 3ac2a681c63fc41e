// What the city costs the processor: shown for the first time after the login (to stay under 150 ms), dragged (under 6
// ms a frame), and at rest. The scene is prepared in full, but not drawn. What stands in for the graphics chip fills
// each new texture with yellow, which takes longer than all the rest: where many are made, its time is not counted.
#include "city/scene/CityView.h"
#include "core/ServiceLocator.h"
#include <QDeadlineTimer>
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>
#include <benchmark/benchmark.h>
#include <ctime>

static void FillCity() {
    int tile = 0;
    for (const int type :
         {1, 2, 15, 4, 11, 10, 10, 12, 12, 13, 14, 16, 17, 5, 5, 5, 3, 5, 10, 12, 5, 5, 4, 5, 5, 5, 5}) {
        GameManager::buildingTiles.at(size_t(tile)) = Building{type, 1 + tile * 5 % 21, tile};
        ++tile;
    }
    for (; tile < 53; ++tile)
        GameManager::buildingTiles.at(size_t(tile)) = Building{6 + tile % 4, 1 + tile * 3 % 21, tile};
}

static double ProcessorSeconds() {
    timespec used{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &used);
    return static_cast<double>(used.tv_sec) + static_cast<double>(used.tv_nsec) / 1e9;
}

struct Screen {
    QQmlEngine engine;
    QQuickWindow window;
    CityView *city = nullptr;
    double chip = 0; // the seconds it took

    Screen() {
        const auto count = [this](double sign) { return [this, sign] { chip += sign * ProcessorSeconds(); }; };
        QObject::connect(&window, &QQuickWindow::beforeRendering, qGuiApp, count(-1), Qt::DirectConnection);
        QObject::connect(&window, &QQuickWindow::afterRendering, qGuiApp, count(1), Qt::DirectConnection);
        engine.addImportPath("qrc:/");
        window.resize(1080, 2340); // a phone's
        window.show();
        Draw();
    }
    void Show() {
        QQmlComponent component(&engine);
        component.setData("import QtQuick\nimport Client.City\nCityScene { width: 450; height: 975; scale: 2.4; "
                          "transformOrigin: Item.TopLeft }",
                          {});
        city = qobject_cast<CityView *>(component.create());
        if (!city) qFatal("%s", qUtf8Printable(component.errorString()));
        city->SetCityEnvironment(PlayerSide::South);
        city->setParentItem(window.contentItem());
        Draw();
    }
    void Draw() {
        bool drawn = false;
        const auto waiting = QObject::connect(&window, &QQuickWindow::frameSwapped, qGuiApp, [&] { drawn = true; });
        window.update();
        while (!drawn) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        QObject::disconnect(waiting);
    }
    ~Screen() {
        delete city;
        ServiceLocator::Instance().Clear();
    }
};

static void CityShown(benchmark::State &state) {
    FillCity();
    for (auto _ : state) {
        Screen screen;
        const double start = ProcessorSeconds(), chip = screen.chip;
        screen.Show();
        state.SetIterationTime(ProcessorSeconds() - start - (screen.chip - chip));
    }
}
BENCHMARK(CityShown)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(10);

static void Drag(benchmark::State &state) {
    FillCity();
    Screen screen;
    screen.Show();
    int step = 0;
    const auto send = [&](QEvent::Type type, QPointF at) {
        QMouseEvent event(type, at, at, Qt::LeftButton, Qt::LeftButton, {});
        QCoreApplication::sendEvent(&screen.window, &event);
    };
    send(QEvent::MouseButtonPress, {540, 1170});
    const QPointF before = screen.city->Corner();
    for (auto _ : state) {
        if (++step == 50 && screen.city->Corner() == before) state.SkipWithError("Nothing moves.");
        send(QEvent::MouseMove, {540 + 520 * std::sin(step * 0.03), 1170 + 1100 * std::cos(step * 0.021)});
        screen.Draw();
    }
}
BENCHMARK(Drag)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond)->Iterations(600);

static void RestForASecond(benchmark::State &state) {
    FillCity();
    Screen screen;
    screen.Show();
    const auto passSeconds = [](qint64 seconds) {
        for (const QDeadlineTimer end(seconds * 1000); !end.hasExpired();)
            QCoreApplication::processEvents(QEventLoop::AllEvents | QEventLoop::WaitForMoreEvents);
    };
    passSeconds(6); // the rest of the pictures is loaded meanwhile
    for (auto _ : state) passSeconds(1);
}
BENCHMARK(RestForASecond)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond)->Iterations(5);

int main(int argc, char **argv) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QSG_RENDER_LOOP", "basic");
    qputenv("QT_QUICK_BACKEND", "rhi");
    QQuickWindow::setGraphicsApi(QSGRendererInterface::NullRhi);
    const QGuiApplication application(argc, argv);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
