#include "practice/Events.h"
#include "city/BuildingsTypes.h"
#include "practice/Battlefield.h"
#include "practice/Construction.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

json::object *FindEvent(Server &server, Node id) {
    for (json::value &event : server.world.events["onRefreshEvents"].as_array())
        if (ToInt32(Node(std::as_const(event))["id"]) == ToInt32(id)) return &event.as_object();
    return nullptr;
}

json::array EventsFor(const Server &server) {
    const bool isMember = ToInt32(Node(server.world.user.if_contains("allianceId"))) != 0;
    json::array events;
    for (const json::value &event : server.world.events.at("onRefreshEvents").as_array())
        if (isMember || ToUtf8(Node(event)["scope"]) != "alliance") events.push_back(event);
    return events;
}

void PushEvents(Server &server) { server.Push("onRefreshEvents", ToText(EventsFor(server))); }

Node PrizeOfPlace(Node event, int place) {
    for (const char *list : {"prizesTop100", "prizesTop10"})
        for (const auto &[places, items] : event[list].Members()) { // "3", "11-20"
            const QString range = QString::fromUtf8(places.data(), static_cast<qsizetype>(places.size()));
            if (range.section('-', 0, 0).toInt() <= place && place <= range.section('-', -1).toInt()) return items;
        }
    return {};
}

static bool RenewEvents(Server &server) {
    bool hasChanged = server.world.UpdateEvents(LevelOfBuilding(server, BuildingsTypes::CASTLE));
    std::optional<DateTime> next;
    for (json::value &event : server.world.events["onRefreshEvents"].as_array())
        for (const char *date : {"finishAt", "claimBy"}) {
            const auto end = Utils::GetDateValue(Node(std::as_const(event))[date]);
            if (end && *end > FrameLoop::UtcNow())
                next = std::min(next.value_or(*end), *end);
            else if (end)
                hasChanged |= OfferPrizeOfPlace(server, event.as_object());
        }
    if (next) server.ScheduleAt("events", *next, [&server] { OpenEvents(server); });
    return hasChanged;
}

void OpenEvents(Server &server) {
    if (RenewEvents(server)) PushEvents(server);
}

void UpdateEvents(Server &server) {
    RenewEvents(server);
    ScheduleBattles(server);
}

void AddEventPoints(Server &server, json::object &event, int points) {
    constexpr int available = 0, outOfReach = 2;
    const int sum = ToInt32(Node(std::as_const(event).if_contains("points"))) + points;
    event["points"] = sum;
    json::value *states = event.if_contains("claimablePrizes");
    for (const auto &[name, prize] : Node(std::as_const(event).if_contains("prizes")).Members())
        for (const char *share : {"claimed", "seasonPassClaimed"}) {
            json::value *state = states ? states->as_object()[name].as_object().if_contains(share) : nullptr;
            if (state && *state == outOfReach && sum >= ToInt32(Node(prize)["pointsNeeded"])) *state = available;
        }
    const bool isAlliances = event["scope"] == "alliance";
    event.emplace("rank", nullptr);
    server.Push(isAlliances ? "onRefreshAllianceEventPoints" : "onRefreshEvent",
                {{"id", event.at("id")}, {"points", sum}, {"rank", event.at("rank")}});
    if (const json::value *whole = event.if_contains("parentEventId")) // the points of its stages add up
        if (json::object *parent = FindEvent(server, *whole)) AddEventPoints(server, *parent, points);
}

void OpenPiggyBank(Server &server, Node packId) {
    for (json::value &element : server.world.events["onRefreshEvents"].as_array()) {
        json::object &event = element.as_object();
        const Node bank(std::as_const(element));
        const int level = ToInt32(bank["piggyBankLevel"]);
        if (ToUtf8(bank["type"]) != "piggyBank"
            || ToUtf8(bank["prizes"]["prize" + std::to_string(level)]["packId"]) != ToUtf8(packId))
            continue;
        event["piggyBankLevel"] = level + 1;
        event["points"] = 0;
        server.Push("onRefreshEvent", {{"id", event["id"]}, {"points", 0}, {"piggyBankLevel", level + 1}});
    }
}

void CountSpentTokens(Server &server, const std::string &itemId, int amount) {
    for (json::value &element : server.world.events["onRefreshEvents"].as_array()) {
        const std::string action = "spendToken" + itemId;
        const int each = ToInt32(Node(std::as_const(element))["howToEarnPoints"][action]);
        if (each > 0) AddEventPoints(server, element.as_object(), each * amount);
    }
}

} // namespace practice
