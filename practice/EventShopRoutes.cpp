// The event shops, where players pay with an event's tokens.
#include "practice/Belongings.h"
#include "practice/Events.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

static json::object Trade(Server &server, Node body) {
    const int amount = ToInt32(body["amount"]);
    const Node owned = server.world.player["items"];
    for (json::value &event : server.world.player["shopEvents"].as_array())
        for (json::value &element : event.as_object()["shop"].as_array()) {
            const Node offer(std::as_const(element));
            if (ToInt32(Node(std::as_const(event))["id"]) != ToInt32(body["eventId"])
                || ToInt32(offer["id"]) != ToInt32(body["id"]))
                continue;
            const int bought = ToInt32(offer["purchases"]);
            if (amount < 1 || bought + amount > ToInt32(offer["limit"])) return Refusal("This is sold out.");
            for (const json::value &token : offer["tokens"].Elements())
                if (ToInt32(owned[ToUtf8(Node(token)["id"])]) < amount * ToInt32(Node(token)["amount"]))
                    return Refusal("You don't have the tokens.");
            GiveItems(server, offer["tokens"], -amount);
            GiveItems(server, offer["items"], amount);
            element.as_object()["purchases"] = bought + amount;
            return Success();
        }
    return Refusal("The shop has closed.");
}

void ReopenShops(Server &server) {
    const std::int64_t now = SecondsSince1970();
    for (json::value &element : server.world.player["shopEvents"].as_array()) {
        json::object &shop = element.as_object();
        const auto timeOf = [&shop](const char *key) {
            return Utils::ToUnixTime(Utils::GetDateValue(Node(shop.at(key))).value_or(DateTime()));
        };
        if (timeOf("finishAt") > now) continue;
        const std::int64_t start = timeOf("startAt");
        for (const char *key : {"announceAt", "startAt", "collectFinishAt", "finishAt"})
            shop[key] = ServerTime(timeOf(key) - start);
        for (json::value &offer : shop["shop"].as_array()) offer.as_object().erase("purchases");
    }
}

static const Routes routes = {{"city.eventHandler.collectShopItems", Trade}};

} // namespace practice
