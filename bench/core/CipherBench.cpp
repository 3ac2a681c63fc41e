#include "core/utils/Cipher.h"
#include <benchmark/benchmark.h>

// 100 kB into a local file's form and back: under 10 ms.
static void ThereAndBack(benchmark::State &state) {
    QString text;
    while (text.size() < 100'000) text += "{\"username\":\"Player " + QString::number(text.size() * 7919) + "\"},";
    for (auto _ : state) {
        const QByteArray file = Utils::CompressData(Utils::Encrypt(text));
        if (Utils::Decrypt(QString::fromUtf8(Utils::DecompressData(file))) != text) state.SkipWithError("it came back changed");
    }
}
BENCHMARK(ThereAndBack)->Unit(benchmark::kMillisecond);
