// CPU time from the start of the process until the main scene is visible, compared with that of an empty window.
// The practice server runs in a separate process, so that its time doesn't count.
#include "practice/Certificate.h"
#include "practice/Server.h"
#include <QProcess>
#include <QTemporaryDir>
#include <QThread>
#include <benchmark/benchmark.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

static const QString programs = BENCH_PROGRAMS;

struct Used {
    double seconds;
    double megabytes;
};

static std::optional<Used> Run(const QStringList &command) {
    std::vector<QByteArray> texts;
    for (const QString &word : command) texts.push_back(word.toLocal8Bit());
    std::vector<char *> words;
    for (QByteArray &text : texts) words.push_back(text.data());
    words.push_back(nullptr);
    const pid_t child = fork();
    if (child == 0) {
        if (!freopen("/dev/null", "w", stderr)) _exit(1);
        execv(words[0], words.data());
        _exit(127);
    }
    int status = 0;
    rusage usage{};
    wait4(child, &status, 0, &usage);
    if (status != 0) return {};
    const auto seconds = [](timeval time) { return double(time.tv_sec) + double(time.tv_usec) / 1e6; };
    return Used{seconds(usage.ru_utime) + seconds(usage.ru_stime), double(usage.ru_maxrss) / 1024};
}

// Runs both programs in turn, so that other load on the machine affects them equally. What counts is their ratio: it
// should stay under 4, however many screens the game has.
static void Start(benchmark::State &state) {
    QProcess server;
    server.start(programs + "/practice/practice_server", QStringList());
    server.waitForReadyRead();
    const QStringList game{programs + "/src/game",      "--server",     "localhost", "--trust",
                           practice::CertificateFile(), "--until-shown"};
    Run(game); // the first start fetches the definitions and fills the caches
    std::vector<double> ratios;
    Used all{};
    for (auto _ : state) {
        const std::optional<Used> empty = Run({programs + "/bench/empty_window"}), full = Run(game);
        if (!empty || !full) {
            state.SkipWithError("The program failed. Is another game running?");
            break;
        }
        state.SetIterationTime(full->seconds);
        ratios.push_back(full->seconds / empty->seconds);
        all.seconds += empty->seconds * 1000, all.megabytes = full->megabytes;
    }
    std::ranges::sort(ratios);
    state.counters["empty window, ms"] = benchmark::Counter(all.seconds, benchmark::Counter::kAvgIterations);
    if (!ratios.empty()) state.counters["times that"] = ratios[ratios.size() / 2];
    state.counters["MB"] = all.megabytes;
    server.kill();
    server.waitForFinished();
}
BENCHMARK(Start)->UseManualTime()->Iterations(10)->Unit(benchmark::kMillisecond);

int main(int argc, char **argv) {
    const QTemporaryDir folder;
    qputenv("CLIENT_DATA", folder.path().toLocal8Bit());
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
