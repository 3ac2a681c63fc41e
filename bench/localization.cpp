// A translation file as large as the published one. Importing it must take under 60 ms, a lookup under 100 ns.
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include <benchmark/benchmark.h>

namespace {

constexpr int terms = 6656, languages = 12;

QByteArray PublishedFile() {
    QByteArray file = "Key";
    for (int i = 0; i < languages; ++i)
        file += ",Language" + QByteArray::number(i) + " [l" + QByteArray::number(i) + "]";
    for (int term = 0; term < terms; ++term) {
        file += term == 0 ? "\nCancel" : "\nTerm" + QByteArray::number(term);
        for (int i = 0; i < languages; ++i)
            file += ",\"Your troops have come back, and \"\"{AMOUNT}\"\" of them are wounded. Слава городу № "
                    + QByteArray::number(term * i) + "\"";
    }
    return file;
}

void ImportTranslationFile(benchmark::State &state) {
    const QByteArray file = PublishedFile();
    for (auto _ : state)
        if (!Localization::Import(file)) state.SkipWithError("not accepted");
    state.SetBytesProcessed(state.iterations() * file.size());
}
BENCHMARK(ImportTranslationFile)->Unit(benchmark::kMillisecond);

void ReadAccessor(benchmark::State &state) {
    for (auto _ : state) benchmark::DoNotOptimize(ScriptLocalization::Cancel());
}
BENCHMARK(ReadAccessor);

void ReadTermByName(benchmark::State &state) {
    const QString term = "Cancel";
    for (auto _ : state) benchmark::DoNotOptimize(Localization::Text(term));
}
BENCHMARK(ReadTermByName);

} // namespace
