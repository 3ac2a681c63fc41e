#include "practice/Construction.h"
#include "practice/Server.h"

namespace practice {

void FinishConstruction(Server &server, const std::string &job) {
    json::object &player = server.world.player;
    if (!player.contains(job)) return;
    const json::value done = player[job];
    player.erase(job);
    const auto tile = static_cast<std::size_t>(ConvertJson::ToInt32(Node(done)["tile_id"]));
    player["buildings"].as_array().at(tile) = {{"type", *Node(done)["type_id"]}, {"level", *Node(done)["level"]}};
    server.Push(job == "upgradeTimer" ? "onUpgradeTimerFinished" : "onUpgrade2TimerFinished", "{}");
}

void UpdateConstruction(Server &server, const std::string &job) {
    json::value *timer = server.world.player.if_contains(job);
    if (!timer) return;
    json::object &running = timer->as_object();
    if (!running.contains("ends")) {
        const double seconds = ConvertJson::ToDouble(Node(*timer)["time_left"]);
        running["ends"] = FrameLoop::Now() + seconds;
        server.After(seconds, [&server, job] {
            const json::value *current = server.world.player.if_contains(job);
            const Node ends = current ? Node(*current)["ends"] : Node();
            if (ends && ends->as_double() <= FrameLoop::Now()) FinishConstruction(server, job); // or it had a faster end
        });
    }
    running["time_left"] = std::lround(running["ends"].as_double() - FrameLoop::Now());
}

} // namespace practice
