#include "practice/Construction.h"
#include "city/BuildingsTypes.h"
#include "city/City.h"
#include "city/construction/Requirements.h"
#include "practice/Belongings.h"
#include "practice/Commanders.h"
#include "practice/Events.h"
#include "practice/Jobs.h"
#include "practice/Quests.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

int LevelOfBuilding(const Server &server, int type) {
    int highest = 0;
    for (const json::value &building : Node(server.world.player.if_contains("buildings")).Elements())
        if (ToInt32(Node(building)["type"]) == type) highest = std::max(highest, ToInt32(Node(building)["level"]));
    return highest;
}

namespace {

Node Level(const Server &server, int type, int level) {
    return Node(
        server.world.configuration.if_contains("buildings"))[std::to_string(type)]["levels"][std::to_string(level)];
}

Node BuildingOn(const Server &server, int tile) {
    return Node(server.world.player.if_contains("buildings")).At(static_cast<std::size_t>(tile));
}

int SecondsFor(const Server &server, Node level) {
    return static_cast<int>(std::lround(Shortened(server, SentBonuses::Construction, ToDouble(level["time"]))));
}

int FreeSeconds(const Server &server) {
    const Node vip = server.world.player.if_contains("vip"),
               levels = server.world.configuration.if_contains("vipLevels");
    return 60 * (vip["expireAt"] ? ToInt32(levels[ToUtf8(vip["level"])]["benefits"]["freeSpeedUp"]) : 5);
}

} // namespace

std::string_view PayRequirements(Server &server, Node requirements) {
    if (!requirements) return "There is no such building.";
    for (const auto &[type, needed] : requirements["buildings"].Members())
        if (LevelOfBuilding(server, KeyTo<int>(type)) < ToInt32(needed)) return "Upgrade another building first.";
    return Pay(server, requirements["resources"]) ? "" : "You don't have enough resources.";
}

namespace {

// Updates power, bonuses and production after a building's level has changed. Returns the resource whose production is
// different now, if any.
json::object ApplyLevelChange(Server &server, int type, int from, int to) {
    const Node before = Level(server, type, from), after = Level(server, type, to);
    AddPower(server, ToInt64(after["totalPower"]) - ToInt64(before["totalPower"]));
    for (const auto &[name, percent] : (after ? after : before)["totalBonuses"].Members())
        AddBonus(server, name, ToInt32(after["totalBonuses"][name]) - ToInt32(before["totalBonuses"][name]));
    const int resource = BuildingsTypes::ResourceType(type);
    if (!resource) return {};
    json::value &income = server.world.events["onRefreshResources"].as_object()[std::to_string(resource)];
    AddResource(server, std::to_string(resource), 0); // adds what was produced at the old rate
    for (const char *key : {"production", "capacity"})
        income.as_object()[key] = ToInt64(Node(income)[key]) + ToInt64(after[key]) - ToInt64(before[key]);
    return {{"resource", income}};
}

// Sets the level and gives its rewards. Returns the same as ApplyLevelChange().
json::object SetBuildingLevel(Server &server, int tile, int type, int level) {
    server.world.player["buildings"].as_array().at(static_cast<std::size_t>(tile)) = {{"type", type}, {"level", level}};
    PushCapacities(server);
    for (const json::value &reward : Level(server, type, level)["rewards"]["items"].Elements())
        for (const auto &[item, amount] : Node(reward).Members()) AddItems(server, item, ToInt32(amount));
    CountAction(server, {"upgrade", std::to_string(type)});
    if (type == BuildingsTypes::CASTLE) OpenEvents(server);
    RecruitForLevels(server);
    return ApplyLevelChange(server, type, level - 1, level);
}

void FinishConstruction(Server &server, const std::string &job) {
    const json::value done = server.world.player[job];
    server.world.player.erase(job);
    const json::object brought = SetBuildingLevel(server, ToInt32(Node(done)["tile_id"]),
                                                  ToInt32(Node(done)["type_id"]), ToInt32(Node(done)["level"]));
    server.Push(job == "upgradeTimer" ? "onUpgradeTimerFinished" : "onUpgrade2TimerFinished", ToText(brought));
}

} // namespace

int CapacityOf(const Server &server, int type) {
    int sum = 0;
    for (const json::value &building : Node(server.world.player.if_contains("buildings")).Elements())
        if (ToInt32(Node(building)["type"]) == type)
            sum += ToInt32(Level(server, type, ToInt32(Node(building)["level"]))["capacity"]);
    return sum;
}

Node HighestLevel(const Server &server, int type) { return Level(server, type, LevelOfBuilding(server, type)); }

void PushCapacities(Server &server) {
    json::object capacities;
    for (const auto &[id, type] : {std::pair(BuildingCapacities::HOSPITAL_BEDS, BuildingsTypes::HOSPITAL),
                                   {BuildingCapacities::BARACKS_SLOTS, BuildingsTypes::BARRACKS},
                                   {BuildingCapacities::PRISON_CAPACITY, BuildingsTypes::PRISON_CAMP}}) {
        capacities[std::to_string(id)] = CapacityOf(server, type);
    }
    server.Push("onRefreshBuildingsCapacities", capacities);
}

json::object StartConstruction(Server &server, Node body) {
    const int tile = ToInt32(body["tile_id"]), type = ToInt32(body["type_id"]);
    const int level = ToInt32(BuildingOn(server, tile)["level"]) + 1;
    const std::string job = ToInt32(body["slot"]) == 2 ? "upgrade2Timer" : "upgradeTimer";
    if (server.world.player.contains(job)) return Failure("The builder is busy.");
    const Node definition = Level(server, type, level);
    if (const std::string_view refusal = PayRequirements(server, definition); !refusal.empty()) return Failure(refusal);
    const int seconds = SecondsFor(server, definition);
    server.world.player[job] = {
        {"tile_id", tile}, {"type_id", type}, {"level", level}, {"time_left", seconds}, {"real_time", seconds}};
    UpdateConstruction(server, job);
    return Success({{"upgradeTimer", server.world.player[job]}}); // the same key for both builders
}

// Calculates the time and the price instead of trusting the client.
json::object BuildAtOnce(Server &server, Node body) {
    const int tile = ToInt32(body["tile_id"]), type = ToInt32(body["type_id"]), level = ToInt32(body["level"]);
    if (level != ToInt32(BuildingOn(server, tile)["level"]) + 1) return Failure("There is no such building.");
    const Node definition = Level(server, type, level);
    const int seconds = SecondsFor(server, definition), expected = ToInt32(body["realTime"]);
    if (std::abs(seconds - expected) > seconds / 20 + 1) return Failure("The duration has changed.");
    InstantBuildCosts costs;
    costs.Read(server.world.configuration["instantBuild"]);
    const int gold = seconds > FreeSeconds(server) ? costs.getGoldNeeded(seconds).value_or(0) : 0;
    if (Gold(server) < gold) return Failure("You don't have enough gold.");
    if (const std::string_view refusal = PayRequirements(server, definition); !refusal.empty()) return Failure(refusal);
    if (gold) AddGold(server, -gold);
    const json::object brought = SetBuildingLevel(server, tile, type, level);
    if (!brought.empty()) AddResource(server, std::to_string(BuildingsTypes::ResourceType(type)), 0);
    return Success({{"building", {{"type", type}, {"level", level}}}});
}

std::string_view RaiseCastle(Server &server, int level) {
    constexpr int tile = 0, type = BuildingsTypes::CASTLE;
    int current = ToInt32(BuildingOn(server, tile)["level"]);
    const Node definition = Level(server, type, level);
    if (!definition || current >= level) return "Your castle already has this level.";
    for (const auto &[other, needed] : definition["buildings"].Members())
        if (LevelOfBuilding(server, KeyTo<int>(other)) < ToInt32(needed)) return "Buildings requirement not met";
    // A construction that ended later would set the castle back to its own level.
    for (const char *job : {"upgrade", "upgrade2"})
        if (const Node timer = server.world.player.if_contains(std::string(job) + "Timer");
            timer && ToInt32(timer["tile_id"]) == tile)
            server.FinishJob(job);
    current = ToInt32(BuildingOn(server, tile)["level"]);
    while (current < level) SetBuildingLevel(server, tile, type, ++current);
    json::array news; // braces would unwrap the only element
    news.emplace_back(json::array{tile, type, level});
    server.Push("onRefreshBuildings", ToText(news));
    return "";
}

json::object Demolish(Server &server, Node body) {
    const int tile = ToInt32(body["tileId"]), type = ToInt32(BuildingOn(server, tile)["type"]),
              level = ToInt32(BuildingOn(server, tile)["level"]);
    const Node definition = Node(server.world.configuration["buildings"])[std::to_string(type)];
    if (!ToBoolean(definition["canDemolish"])) return Failure("This building can't be demolished.");
    for (const char *key : {"upgradeTimer", "upgrade2Timer"})
        if (const Node timer = server.world.player.if_contains(key); timer && ToInt32(timer["tile_id"]) == tile)
            return Failure("Its construction isn't over yet.");
    server.world.player["buildings"].as_array().at(static_cast<std::size_t>(tile)) = nullptr;
    if (!ApplyLevelChange(server, type, level, 0).empty())
        AddResource(server, std::to_string(BuildingsTypes::ResourceType(type)), 0);
    PushCapacities(server);
    return Success();
}

void UpdateConstruction(Server &server, const std::string &job) {
    json::value *timer = server.world.player.if_contains(job);
    if (!timer) return;
    const std::string type = job.substr(0, job.size() - std::string_view("Timer").size());
    if (!server.jobs.contains(type))
        server.Schedule(type, ToDouble(Node(*timer)["time_left"]), [&server, job] { FinishConstruction(server, job); });
    timer->as_object()["time_left"] = server.jobs[type].TimeLeft();
}

} // namespace practice
