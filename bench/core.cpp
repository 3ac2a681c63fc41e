#include "core/utils/Cipher.h"
#include "localization/Format.h"
#include <benchmark/benchmark.h>

// A list of a hundred rows formats a few hundred values when it opens. Each should take under 1 microsecond.

static void Numbers(benchmark::State &state) {
    std::int64_t number = 1'234'567;
    for (auto _ : state) benchmark::DoNotOptimize(Utils::FormatNumber(number++));
}
BENCHMARK(Numbers);

static void ShortNumbers(benchmark::State &state) {
    std::int64_t number = 1'234'567;
    for (auto _ : state) benchmark::DoNotOptimize(Utils::FormatNumberKilo(number += 999));
}
BENCHMARK(ShortNumbers);

static void Countdowns(benchmark::State &state) {
    float seconds = 200'000;
    for (auto _ : state) benchmark::DoNotOptimize(Utils::FormatTime(seconds += 1));
}
BENCHMARK(Countdowns);

static void DurationsInWords(benchmark::State &state) {
    int seconds = 0;
    for (auto _ : state) benchmark::DoNotOptimize(Utils::FormatTimeFriendly(seconds++));
}
BENCHMARK(DurationsInWords);

static void Dates(benchmark::State &state) {
    const QString text = "2024-03-05T23:07:09.250Z";
    for (auto _ : state) benchmark::DoNotOptimize(Utils::FormatTimeToLocalFromString(text));
}
BENCHMARK(Dates);

// Encrypts and compresses 100 kB as for a local file, and reads them back. Target: under 10 ms.
static void ThereAndBack(benchmark::State &state) {
    QString text;
    while (text.size() < 100'000) text += "{\"username\":\"Player " + QString::number(text.size() * 7919) + "\"},";
    for (auto _ : state) {
        const QByteArray file = Utils::CompressData(Utils::Encrypt(text));
        if (Utils::Decrypt(QString::fromUtf8(Utils::DecompressData(file))) != text)
            state.SkipWithError("it came back changed");
    }
}
BENCHMARK(ThereAndBack)->Unit(benchmark::kMillisecond);
