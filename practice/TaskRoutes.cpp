// The tasks of events, which count the player's actions.
#include "practice/Belongings.h"
#include "practice/Events.h"
#include "practice/Quests.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

static bool Matches(Node requirement, const PlayerAction &action) {
    static const std::map<std::string, std::string> names{{"donate", "donateAllianceResearch"}, {"open", "lootCrate"}};
    const auto name = names.find(action.type);
    const std::string what = ToUtf8(requirement["what"]);
    return ToUtf8(requirement["type"]) == (name == names.end() ? action.type : name->second)
           && (what == action.what || what.empty() || what == "troops" || what == "resource"
               || (what == "GOLD" && action.what == "goldChest") || (what == "SILVER" && action.what == "silverChest"));
}

void CountForEventTasks(Server &server, const PlayerAction &action) {
    for (json::value &event : server.world.events["onRefreshEvents"].as_array()) {
        json::value *tasks = event.as_object().if_contains("tasks");
        if (!tasks) continue;
        json::object changes;
        for (json::value &task : tasks->as_array()) {
            json::object &entry = task.as_object();
            json::value &progress = entry["progress"];
            const Node requirement = Node(std::as_const(task))["requirement"];
            if (ToUtf8(entry["status"]) != "active" || !Matches(requirement, action)) continue;
            const std::int64_t needed = ToInt64(requirement[requirement["times"] ? "times" : "howMany"]);
            const std::int64_t done = ToInt64(progress) + (requirement["times"] ? 1 : action.amount);
            progress = std::min(needed, done);
            if (done >= needed) entry["status"] = "completed";
            changes[ToUtf8(entry["id"])] = {{"progress", progress}};
        }
        if (changes.empty()) continue;
        changes["eventId"] = event.as_object()["id"];
        server.Push("onUpdatedEventTask", changes);
    }
}

static json::object Claim(Server &server, Node body) {
    json::object *event = FindEvent(server, body["eventId"]);
    if (!event) return Refusal("The event is over.");
    for (json::value &task : (*event)["tasks"].as_array()) {
        json::object &entry = task.as_object();
        if (ToInt32(entry["id"]) != ToInt32(body["taskId"]) || ToUtf8(entry["status"]) != "completed") continue;
        entry["status"] = "collected";
        GiveItems(server, Node(std::as_const(task))["rewards"]["items"]);
        AddEventPoints(server, *event, ToInt32(entry["points"]));
        return Success();
    }
    return Refusal("The task is not done yet.");
}

static const Routes routes = {{"city.eventHandler.claimEventTaskRewards", Claim}};

} // namespace practice
