#include "practice/Jobs.h"
#include "practice/Server.h"

namespace practice {

namespace {

std::string EventOf(const std::string &type) {
    if (type == "upgradeEquipment") return "onRefreshEquipmentTimer";
    std::string name = type;
    name[0] = static_cast<char>(std::toupper(name[0]));
    return "onRefresh" + name + "Timer";
}

// Constructions are part of the player's document, the others are told of by events.
json::value *TimerOf(Server &server, const std::string &type) {
    json::value *construction = server.world.player.if_contains(type + "Timer");
    return construction ? construction : server.world.events.if_contains(EventOf(type));
}

void Update(Server &server, const std::string &type) {
    if (json::value *timer = TimerOf(server, type)) timer->as_object()["time_left"] = server.jobs[type].TimeLeft();
}

} // namespace

void StartJob(Server &server, const std::string &type, json::object timer, std::function<void()> finish) {
    const std::string event = EventOf(type);
    const double seconds = ConvertJson::ToDouble(Node(timer)["time_left"]);
    server.Push(event, ToText(timer));
    server.world.events[event] = std::move(timer);
    server.Start(type, seconds, [&server, event, finish = std::move(finish)] {
        server.world.events.erase(event);
        finish();
        const bool isLiberation = event == "onRefreshLiberateTroopsTimer";
        server.Push(isLiberation ? "onFinishLiberatedTroopsTimer"
                                 : "onFinish" + event.substr(std::string_view("onRefresh").size()),
                    "{}");
    });
}

void ShortenJob(Server &server, const std::string &type, double seconds) {
    const auto job = server.jobs.find(type);
    if (job == server.jobs.end()) return;
    const double left = job->second.end - FrameLoop::Now() - seconds;
    if (left <= 0) return server.Finish(type);
    server.Start(type, left, std::move(job->second.finish));
    Update(server, type);
    server.Push(EventOf(type), ToText(*TimerOf(server, type)));
}

void UpdateJobs(Server &server) {
    for (const auto &job : server.jobs) Update(server, job.first);
}

} // namespace practice
