// CPU time of the city view: shown for the first time after the login (target: under 150 ms), dragged (under 6 ms per
// frame), and idle. The scene is prepared in full, but not drawn. Qt's null backend fills each new texture with yellow,
// which takes longer than everything else, so CityShown subtracts its time.
#include "Scene.h"
#include "city/scene/CityView.h"
#include "core/ServiceLocator.h"
#include <QDeadlineTimer>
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

struct Screen : Phone {
    CityView *city = nullptr;
    double chip = 0; // seconds spent in the null backend

    Screen() {
        const auto count = [this](double sign) { return [this, sign] { chip += sign * ProcessorSeconds(); }; };
        QObject::connect(&window, &QQuickWindow::beforeRendering, qGuiApp, count(-1), Qt::DirectConnection);
        QObject::connect(&window, &QQuickWindow::afterRendering, qGuiApp, count(1), Qt::DirectConnection);
    }
    void Show() {
        city = Make<CityView>("Client.City", "CityScene");
        city->SetCityEnvironment(PlayerSide::South);
        Draw();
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
    screen.Drag(state, [&] { return screen.city->Corner(); });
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
    passSeconds(6); // loads the remaining pictures
    for (auto _ : state) passSeconds(1);
}
BENCHMARK(RestForASecond)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond)->Iterations(5);

int main(int count, char **words) { return RunSceneBenchmarks(count, words); }
