// What the kingdom map costs the processor while it is dragged through a crowded kingdom that 200 armies cross, near
// and from afar: under 8 ms a frame. The scene is prepared in full; a graphics chip that takes no time draws it.
#include "map/CellSubscriptionManager.h"
#include "map/MapMarches.h"
#include "map/MapObjects.h"
#include "map/scene/TouchHandler.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>
#include <benchmark/benchmark.h>

static void Draw(QQuickWindow &window) {
    bool drawn = false;
    const auto waiting = QObject::connect(&window, &QQuickWindow::frameSwapped, qGuiApp, [&] { drawn = true; });
    window.update();
    while (!drawn) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    QObject::disconnect(waiting);
}

// A city, a field or a monster on every third tile.
static void Settle(QPoint middle) {
    int count = 0;
    for (int x = middle.x() - 30; x < middle.x() + 30; ++x)
        for (int y = middle.y() - 90; y < middle.y() + 90; ++y) {
            if ((x + y) & 1 || ++count % 3) continue;
            const std::string place = R"("x":)" + std::to_string(x) + R"(,"y":)" + std::to_string(y);
            const auto add = [&]<class Record>(std::shared_ptr<Record> record, const std::string &details) {
                record->Read(*ParseJson("{" + place + "," + details + "}"));
                CellSubscriptionManager::AddMapCacheResource(record);
            };
            if (count % 2)
                add(std::make_shared<CastleCacheResource>(),
                    R"("name":"Player )" + std::to_string(count) + R"(","level":)" + std::to_string(count % 30 + 1));
            else if (count % 4)
                add(std::make_shared<GatherPointCacheResource>(),
                    R"("type":)" + std::to_string(count % 5 + 1) + R"(,"level":4)");
            else
                add(std::make_shared<MonsterCacheResource>(), R"("level":7)");
        }
    CellSubscriptionManager::TellChanges();
    for (int id = 1; id <= 200; ++id) {
        const QPoint from = middle + QPoint(id % 40 - 20, id % 60 - 30),
                     to = middle + QPoint(id % 37 - 18, 30 - id % 59);
        const QString march =
            R"({"id":%1,"type":%2,"xStart":%3,"yStart":%4,"xFinish":%5,"yFinish":%6,"real_time":9000,"time_left":8000})";
        MarchManager::AddMarch(*ParseJson(
            march.arg(id).arg(id % 14 + 1).arg(from.x()).arg(from.y()).arg(to.x()).arg(to.y()).toStdString()));
    }
    MarchManager::TellChanges();
}

static void Drag(benchmark::State &state) {
    QQmlEngine engine;
    engine.addImportPath("qrc:/");
    QQuickWindow window;
    window.resize(1080, 2340); // a phone's
    window.show();
    Draw(window);
    Game::m_User = std::make_unique<User>(*ParseJson(R"({"id":1,"name":"Ann","k":0,"x":200,"y":300})"));
    Game::GameLoaded = true;
    QQmlComponent component(&engine);
    component.setData("import QtQuick\nimport Client.Map\nKingdomMap { width: 450; height: 975; scale: 2.4; "
                      "transformOrigin: Item.TopLeft }",
                      {});
    const std::unique_ptr<TouchHandler> map(qobject_cast<TouchHandler *>(component.create()));
    if (!map) qFatal("%s", qUtf8Printable(component.errorString()));
    map->setParentItem(window.contentItem());
    map->_grid->Place(map->Corner(), static_cast<double>(state.range(0)) / 100);
    map->_grid->CenterGridPosition(QPointF(200, 300));
    Settle({200, 300});
    Draw(window);

    int step = 0;
    const auto send = [&](QEvent::Type type, QPointF at) {
        QMouseEvent event(type, at, at, Qt::LeftButton, Qt::LeftButton, {});
        QCoreApplication::sendEvent(&window, &event);
    };
    send(QEvent::MouseButtonPress, {540, 1170});
    for (auto _ : state) {
        ++step;
        send(QEvent::MouseMove, {540 + 520 * std::sin(step * 0.03), 1170 + 1100 * std::cos(step * 0.021)});
        Draw(window);
    }
}
BENCHMARK(Drag)
    ->Arg(34)
    ->Arg(15)
    ->ArgName("zoom")
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMillisecond)
    ->Iterations(600);

int main(int argc, char **argv) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QSG_RENDER_LOOP", "basic");
    qputenv("QT_QUICK_BACKEND", "rhi");
    QQuickWindow::setGraphicsApi(QSGRendererInterface::NullRhi);
    const QGuiApplication application(argc, argv);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
