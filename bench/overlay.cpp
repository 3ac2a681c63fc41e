// CPU time per second of the idle overlay with ten running jobs. Target: under 10 ms.
#include "overlay/MainUIView.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>
#include <QTimer>
#include <benchmark/benchmark.h>
#include <ctime>

static void Run(double seconds) {
    QEventLoop loop;
    QTimer::singleShot(static_cast<int>(seconds * 1000), &loop, &QEventLoop::quit);
    loop.exec();
}

static void AtRest(benchmark::State &state) {
    static int count = 1;
    static char name[] = "overlay", *words[] = {name, nullptr};
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(count, words);
    QQmlEngine engine;
    engine.addImportPath("qrc:/");
    Game::m_User = std::make_unique<User>(*ParseJson(R"({"id":1,"name":"Ann","power":286400,"side":1,"avatarId":2})"));
    for (const int type : ResourcesTypes::OrderedResources)
        Game::setResource(Resource(*ParseJson(QString(R"({"type":%1,"amount":9000,"updated_at":0,"production":7400,
            "productionBonus":10,"capacity":400000,"capacityBonus":0,"upkeep":0,"upkeepReductionBonus":0})")
                                                  .arg(type)
                                                  .toStdString())));

    QQuickWindow window;
    window.resize(450, 800);
    QQmlComponent component(&engine);
    component.setData("import QtQuick\nimport Client.App\nimport Client.Ui\n"
                      "Item { ScreenManager {} MainOverlay { width: 450; height: 800 } }",
                      {});
    const std::unique_ptr<QObject> scene(component.create());
    if (!scene) qFatal("%s", qPrintable(component.errorString()));
    static_cast<QQuickItem *>(scene.get())->setParentItem(window.contentItem());
    Game::GameLoaded = true;
    window.show();
    for (int job = 1; job <= 10; ++job) {
        const auto timer = std::make_shared<QueueTimer>(600 * job, 8000);
        timer->Description = QString("Job %1").arg(job);
        GameManager::DisplayTimer(timer);
    }
    MainUIView::Instance()->_queueDisplay->ToggleCollapse();
    Run(2);

    for (auto _ : state) {
        constexpr int seconds = 5;
        const std::clock_t begin = std::clock();
        Run(seconds);
        state.SetIterationTime(double(std::clock() - begin) / CLOCKS_PER_SEC / seconds);
    }
}
BENCHMARK(AtRest)->UseManualTime()->Iterations(2)->Unit(benchmark::kMillisecond);
