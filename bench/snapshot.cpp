// Reads the player's state at login: 500 kB, typical of an old account. Target: under 10 ms.
#include "platform/Json.h"
#include "session/Configuration.h"
#include "session/PlayerSnapshot.h"
#include "session/Session.h"
#include "state/Game.h"
#include "state/User.h"
#include <benchmark/benchmark.h>

namespace {

std::string List(int count, const std::function<std::string(std::string)> &element) {
    std::string text = "[";
    for (int i = 1; i <= count; ++i) text += (i == 1 ? "" : ",") + element(std::to_string(i));
    return text + "]";
}

std::string Map(int count, const std::function<std::string(std::string)> &value) {
    std::string text = "{";
    for (int i = 1; i <= count; ++i)
        text += (i == 1 ? "\"" : ",\"") + std::to_string(i) + "\":" + value(std::to_string(i));
    return text + "}";
}

const std::string troops = R"({"1":{"1":1200,"2":800,"3":40,"4":9},"4":{"1":"15","2":9000},"5":{"3":70}})";

std::string Player() {
    const auto rally = [](const std::string &id) {
        return R"({"owner":{"id":)" + id
               + R"(,"name":"Leader","allianceId":77,"coordinates":{"x":5,"y":6,"k":12}},"minutes":10,
            "startAt":"2024-03-05T00:06:00.000Z","target":{"id":9,"name":"Foe","type":"Player","coordinates3D":{"x":1,"y":2,"k":12}},
            "members":)"
               + List(20,
                      [](const std::string &member) {
                          return R"({"player":{"id":)" + member + R"(,"name":"Ally","x":1,"y":2},"troops":)" + troops
                                 + "}";
                      })
               + "}";
    };
    return R"({"buildings":)"
           + List(53,
                  [](const std::string &i) {
                      return R"({"type":)" + std::to_string(std::stoi(i) % 17 + 1) + R"(,"level":20})";
                  })
           + R"(,"items":)" + Map(2000, [](const std::string &i) { return i; }) + R"(,"counterCollection":)"
           + Map(1000, [](const std::string &i) { return i + "000"; }) + R"(,"equipment":)"
           + List(600,
                  [](const std::string &i) {
                      return R"({"id":)" + i + R"(,"level":5,"amount":3,"commanderId":)"
                             + std::to_string(std::stoi(i) % 20) + R"(,"slot":1,"equipped":true})";
                  })
           + R"(,"supplies":)"
           + List(600, [](const std::string &i) { return R"({"id":)" + i + R"(,"level":5,"amount":3,"finishAt":-1})"; })
           + R"(,"commanders":)"
           + List(40,
                  [](const std::string &i) {
                      return R"({"id":)" + i + R"(,"level":50,"xp":123456,"sp":4,"status":"resting","skills":)"
                             + Map(57, [](const std::string &) { return "10"; }) + "}";
                  })
           + R"(,"activeMarches":)"
           + List(10,
                  [](const std::string &i) {
                      return R"({"id":)" + i + R"(,"type":1,"time_left":60,"troops":)" + troops + "}";
                  })
           + R"(,"rallies":)" + List(90, rally) + R"(,"reinforcementsReceived":)"
           + List(200,
                  [](const std::string &i) {
                      return R"({"player":{"id":)" + i
                             + R"(,"name":"Ally"},"coordinates":{"k":12,"x":1,"y":2},"troops":)" + troops + "}";
                  })
           + R"(,"allianceGifts":)"
           + List(
               500,
               [](const std::string &i) {
                   return R"({"id":)" + i
                          + R"(,"giftType":1,"status":"available","playerName":"Ally","expireAt":"2030-01-01T00:00:00.000Z"})";
               })
           + R"(,"dailyQuests":)"
           + List(
               100,
               [](const std::string &i) {
                   return R"({"id":)" + i
                          + R"(,"status":"available","timeNeeded":600,"typeId":3,"rewards":{"resources":{"food":900,"wood":900},"items":[{"7":3}]}})";
               })
           + R"(,"helpsRequested":)"
           + List(
               100,
               [](const std::string &i) {
                   return R"({"userId":)" + i
                          + R"(,"type":"upgrade","playerName":"Ally","what":6,"level":5,"helps_requested":5,"helps_received":1})";
               })
           + "}";
}

void BeginSession(const JsonPtr &definitions) {
    Game::ResetGameData();
    GameManager::LoadDataFromConfig(definitions);
}

void ReadPlayer(benchmark::State &state, bool parses) {
    const JsonPtr user = ParseJson(R"({"id":1001,"k":12,"allianceId":77})");
    Game::m_User = std::make_unique<User>(Node(user));
    const JsonPtr definitions =
        ParseJson(R"({"commanders":)" + Map(40, [](const std::string &) { return "{}"; }) + "}");
    const std::string text = Player();
    const JsonPtr parsed = ParseJson(text);
    for (auto _ : state) {
        state.PauseTiming();
        BeginSession(definitions);
        state.ResumeTiming();
        GameManager::LoadDataFromPlayer(parses ? ParseJson(text) : parsed);
    }
    state.counters["kB"] = static_cast<double>(text.size()) / 1000;
}
BENCHMARK_CAPTURE(ReadPlayer, parsing_included, true)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ReadPlayer, parsed_before, false)->Unit(benchmark::kMillisecond);

} // namespace
