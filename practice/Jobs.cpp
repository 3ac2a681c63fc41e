#include "practice/Jobs.h"
#include "practice/Commanders.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

std::string Capital(std::string name) {
    name[0] = static_cast<char>(std::toupper(name[0]));
    return name;
}

std::string EventOf(const std::string &type) {
    if (type == "upgradeEquipment") return "onRefreshEquipmentTimer";
    if (type == "battlefieldHealTroops") return "onRefreshBattlefieldHealTimer";
    return "onRefresh" + Capital(type) + (type.ends_with("Quest") ? "sTimer" : "Timer");
}

std::string EndOf(const std::string &type) {
    if (type == "liberateTroops") return "onFinishLiberatedTroopsTimer";
    if (type.ends_with("Quest")) return "on" + Capital(type) + "Completed";
    return "onFinish" + EventOf(type).substr(std::string_view("onRefresh").size());
}

void Update(Server &server, const std::string &type) {
    if (json::value *timer = TimerOf(server, type)) timer->as_object()["time_left"] = server.jobs[type].TimeLeft();
}

} // namespace

// Timers of constructions are in the player's document, all others among the events.
json::value *TimerOf(Server &server, const std::string &type) {
    json::value *construction = server.world.player.if_contains(type + "Timer");
    return construction ? construction : server.world.events.if_contains(EventOf(type));
}

int Mayor(const Server &server) { return ToInt32(Node(server.world.player.if_contains("commanderRoles"))["1"]); }

double BonusOf(const Server &server, SentBonuses::Type bonus, int leader) {
    const std::string type = std::to_string(bonus);
    double percent = ToDouble(Node(server.world.events.if_contains("onRefreshBonuses"))[type])
                     + ToDouble(Node(server.world.player.if_contains("allianceBonuses"))[type]);
    const Node commander = CommanderOf(server, leader),
               definition = Node(server.world.configuration.if_contains("commanders"))[std::to_string(leader)];
    for (const auto &[id, level] : commander["skills"].Members())
        if (const Node skill = definition["skills"][id]; ToInt32(skill["bonusType"]) == bonus)
            percent += ToDouble(skill["levels"][ToUtf8(level)]);
    for (const auto &[slot, level] : commander["talents"].Members())
        percent += ToDouble(definition["talents"][slot]["levels"][ToUtf8(level)]["bonuses"][type]);
    return percent;
}

double Shortened(const Server &server, SentBonuses::Type bonus, double seconds) {
    return seconds * 100 / (100 + BonusOf(server, bonus, Mayor(server)));
}

void StartJob(Server &server, const std::string &type, json::object timer, std::function<void()> finish) {
    const std::string event = EventOf(type);
    const double seconds = ConvertJson::ToDouble(Node(timer)["time_left"]);
    server.Push(event, timer);
    server.world.events[event] = std::move(timer);
    server.Schedule(type, seconds, [&server, event, end = EndOf(type), finish = std::move(finish)] {
        server.world.events.erase(event);
        finish();
        server.Push(end, "{}");
    });
}

void ShortenJob(Server &server, const std::string &type, double seconds) {
    const auto job = server.jobs.find(type);
    if (job == server.jobs.end()) return;
    const double left = job->second.end - FrameLoop::Now() - seconds;
    if (left <= 0) return server.FinishJob(type);
    server.Schedule(type, left, std::move(job->second.finish));
    Update(server, type);
    server.Push(EventOf(type), ToText(*TimerOf(server, type)));
}

void CancelJob(Server &server, const std::string &type) {
    if (server.jobs.erase(type) == 0) return;
    server.world.events.erase(EventOf(type));
    server.Push(EventOf(type), {{"time_left", 0}, {"real_time", 0}});
}

void UpdateJobs(Server &server) {
    for (const auto &job : server.jobs) Update(server, job.first);
}

} // namespace practice
