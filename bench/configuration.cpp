// Reads a configuration document of 10 MB (an enlarged copy of the practice world's) into the game's tables, except for
// records that are parsed on first use. Compares that with the JSON library parsing the same text: the limit is the
// same time, the goal half of it. The tables may use twice the size of the document in memory.
#include "platform/FrameLoop.h"
#include "practice/World.h"
#include "session/Configuration.h"
#include <benchmark/benchmark.h>
#include <boost/json/parse.hpp>
#include <malloc.h>

namespace {

constexpr std::size_t size = 10'000'000;

// Repeats the same definitions under unused numbers and names.
UnreadJson MakeDocument() {
    const json::object world = practice::World().configuration;
    json::object document = world;
    std::size_t length = ToText(document).size();
    for (int copy = 1; length < size; ++copy) {
        for (const char *table : {"gameItems", "buildings", "researches", "allianceResearches", "commanders",
                                  "heroEquipment", "supplies", "chapters", "storePacks", "newForts"}) {
            json::object &target = document[table].get_object();
            for (const auto &entry : world.at(table).get_object()) {
                const std::string key = entry.key();
                const bool isNumber = key.find_first_not_of("0123456789") == key.npos;
                const std::string next =
                    isNumber ? std::to_string(std::stoi(key) + 1000 * copy) : key + std::to_string(copy);
                json::value value = entry.value();
                if (value.get_object().contains("internalId")) value.get_object()["internalId"] = std::stoi(next);
                length += next.size() + ToText(value).size() + 4;
                target[next] = std::move(value);
            }
        }
    }
    return MakeJson(std::move(document));
}

double SecondsOf(const std::function<void()> &work) {
    const double start = FrameLoop::Now();
    work();
    return FrameLoop::Now() - start;
}

std::size_t MemoryInUse() {
    const auto memory = mallinfo2();
    return memory.uordblks + memory.hblkhd;
}

void ReadConfiguration(benchmark::State &state) {
    static const UnreadJson document = MakeDocument();
    const std::string_view text = document.View();
    static const std::size_t kept = [] {
        const std::size_t before = MemoryInUse();
        GameManager::LoadDataFromConfig(document);
        return MemoryInUse() - before;
    }();
    double library = 0, tables = 0;
    for (auto _ : state) {
        Game::ResetDefinitions();
        library += SecondsOf([&] { benchmark::DoNotOptimize(json::parse(text)); });
        const double seconds = SecondsOf([&] { GameManager::LoadDataFromConfig(document); });
        tables += seconds;
        state.SetIterationTime(seconds);
    }
    const auto runs = static_cast<double>(state.iterations());
    state.counters["document_MB"] = static_cast<double>(text.size()) / 1e6;
    state.counters["library_ms"] = 1000 * library / runs;
    state.counters["tables_ms"] = 1000 * tables / runs;
    state.counters["times_library"] = tables / library;
    state.counters["kept_MB"] = static_cast<double>(kept) / 1e6;
    state.counters["times_document"] = static_cast<double>(kept) / static_cast<double>(text.size());
}
BENCHMARK(ReadConfiguration)->UseManualTime()->Unit(benchmark::kMillisecond);

} // namespace
