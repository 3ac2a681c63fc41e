// The wheel of fortune of an event.
#include "practice/Belongings.h"
#include "practice/Events.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

json::object &WheelOf(json::object &event) { return event["wheel"].as_object(); }

// Draws a prize according to the wheel's chances.
json::value Draw(const json::object &wheel, int turn) {
    int lot = turn * 37 % 100;
    const Node chances = wheel.if_contains("chances");
    for (const json::value &item : Node(wheel.if_contains("items")).Elements())
        if ((lot -= ToInt32(chances[ToUtf8(Node(item)["slotId"])])) < 0) return item;
    return Node(wheel.if_contains("items")).Elements().front();
}

json::object Spin(Server &server, Node body) {
    json::object *event = FindEvent(server, body["eventId"]);
    if (!event) return Refusal("The event is over.");
    json::object &wheel = WheelOf(*event);
    wheel.emplace("spinsADay", json::value(wheel["spins"])); // server-internal
    json::object &spins = wheel["spins"].as_object();
    const int times = body["fiveSpin"] ? 5 : 1, left = ToInt32(spins["normal"]);
    const Node cost(std::as_const(spins["cost"]));
    double price = ToInt32(cost[times == 5 ? "fiveSpin" : "normal"]["gold"]);
    if (left < times) return Refusal("There are no more spins today.");
    for (const char *kind : {"free", "discount"}) {
        if (!body[kind]) continue;
        if (ToInt32(spins[kind]) < 1) return {{"code", 409}, {"msg", {{"wheel", wheel}}}};
        spins[kind] = ToInt32(spins[kind]) - 1;
        price *= std::string_view(kind) == "free" ? 0 : ToDouble(spins["discountValue"]);
    }
    const int gold = static_cast<int>(std::nearbyint(price));
    if (Gold(server) < gold) return Refusal("You don't have enough gold.");
    if (gold > 0) AddGold(server, -gold);
    spins["normal"] = left - times;
    json::array rewards;
    for (int i = 0; i < times; ++i) {
        const json::value &prize = rewards.emplace_back(Draw(wheel, ++server.world.spins));
        AddItems(server, ToUtf8(Node(prize)["item"]["id"]), ToInt32(Node(prize)["item"]["amount"]));
    }
    AddEventPoints(server, *event, 10 * times);
    return Success({{"rewards", std::move(rewards)}, {"wheel", {{"spins", spins}}}});
}

// Moves the prizes to other slots, which changes their chances.
json::object Refresh(Server &server, Node body) {
    json::object *event = FindEvent(server, body["eventId"]);
    if (!event) return Refusal("The event is over.");
    json::object &wheel = WheelOf(*event);
    const int cost = ToInt32(Node(std::as_const(wheel["refreshCost"]))["gold"]);
    if (Gold(server) < cost) return Refusal("You don't have enough gold.");
    if (cost > 0) AddGold(server, -cost);
    json::array &items = wheel["items"].as_array();
    std::ranges::rotate(items, items.begin() + 3);
    for (std::size_t i = 0; i < items.size(); ++i) items[i].as_object()["slotId"] = i + 1;
    wheel["refreshCost"] = {{"gold", 100}};
    return Success({{"wheel", wheel}});
}

} // namespace

void ResetSpins(Server &server) {
    for (json::value &event : server.world.events["onRefreshEvents"].as_array()) {
        if (!event.as_object().contains("wheel")) continue;
        json::object &wheel = WheelOf(event.as_object());
        if (const json::value *all = wheel.if_contains("spinsADay")) wheel.at("spins") = *all;
        wheel["refreshCost"] = {{"gold", 0}};
    }
}

static const Routes routes = {{"city.eventHandler.spinWheelOfFortune", Spin},
                              {"city.eventHandler.refreshWheel", Refresh}};

} // namespace practice
