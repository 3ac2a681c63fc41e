#include "practice/Construction.h"
#include "practice/Server.h"

namespace practice {

static void Finish(Server &server, const std::string &job) {
    json::object &player = server.world.player;
    const json::value done = player[job];
    player.erase(job);
    const auto tile = static_cast<std::size_t>(ConvertJson::ToInt32(Node(done)["tile_id"]));
    player["buildings"].as_array().at(tile) = {{"type", *Node(done)["type_id"]}, {"level", *Node(done)["level"]}};
    server.Push(job == "upgradeTimer" ? "onUpgradeTimerFinished" : "onUpgrade2TimerFinished", "{}");
}

void UpdateConstruction(Server &server, const std::string &job) {
    json::value *timer = server.world.player.if_contains(job);
    if (!timer) return;
    const std::string type = job.substr(0, job.size() - std::string_view("Timer").size());
    if (!server.jobs.contains(type))
        server.Start(type, ConvertJson::ToDouble(Node(*timer)["time_left"]), [&server, job] { Finish(server, job); });
    timer->as_object()["time_left"] = server.jobs[type].TimeLeft();
}

} // namespace practice
