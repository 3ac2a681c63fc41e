// The packs of the store: what is paid for is given, once for each receipt.
#include "practice/Belongings.h"
#include "practice/Mailbox.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

void Give(Server &server, Node items) {
    for (const json::value &item : items.Elements())
        AddItems(server, ToUtf8(Node(item)["id"]), ToInt32(Node(item)["amount"]));
}

json::array &Offers(Server &server) { return server.world.events["onRefreshStorePacks"].as_array(); }

json::object *FindOffer(Server &server, std::string_view packOrProduct) {
    for (json::value &offer : Offers(server)) {
        const Node pack(std::as_const(offer));
        if (ToUtf8(pack["internalId"]) == packOrProduct || ToUtf8(pack["externalId"]["android"]) == packOrProduct)
            return &offer.as_object();
    }
    return nullptr;
}

json::object AddIntent(Server &server, Node body) {
    if (!FindOffer(server, ToUtf8(body["packId"]))) return Refusal("This offer is over.");
    return Success({{"showIntentWarning", false}});
}

// The subscription runs for its days, and so do its perks.
void Subscribe(Server &server, Node pack) {
    const Node daily = pack["dailyRewards"];
    json::object rewards = daily->as_object();
    for (const char *key : {"bonuses", "perks"})
        if (pack[key]) rewards[key] = *pack[key];
    const json::object subscription{
        {"packId", *pack["internalId"]}, {"storePackId", *pack["internalId"]},    {"collected", false},
        {"isCollected", false},          {"specialTitle", *pack["specialTitle"]}, {"streak", 0},
        {"rewards", std::move(rewards)}};
    json::object sent = subscription;
    sent["finishAt"] = sent["expirationDate"] = ServerTime(std::int64_t{86400} * ToInt32(daily["days"]));
    server.world.player["subscriptions"].as_array().push_back(sent);
    server.Push("onSubscriptionUpdated", ToText(sent));
}

void TakeFromOffers(Server &server, json::object &offer) {
    const int times = ToInt32(Node(offer.if_contains("timesPurchased"))) + 1;
    const bool isLimited = offer.contains("limit"), isUnique = offer.contains("timeLeft") && !isLimited;
    offer["timesPurchased"] = times;
    if (isUnique || offer.contains("dailyRewards") || (isLimited && times >= ToInt32(offer.at("limit")))) {
        const json::value id = offer.at("internalId");
        json::array &offers = Offers(server);
        offers.erase(
            std::ranges::find_if(offers, [&](const json::value &other) { return *Node(other)["internalId"] == id; }));
    }
    server.Push("onRefreshStorePacks", ToText(Offers(server)));
}

void Deliver(Server &server, Node pack) {
    json::object loot, report;
    for (const char *key : {"gold", "goldWorth", "items", "giftType"})
        if (pack[key]) loot[key] = *pack[key];
    const bool isBundle = static_cast<bool>(pack["bundleName"]);
    report[isBundle ? "bundleName" : "storeSection"] = *pack[isBundle ? "bundleName" : "storeSection"];
    report["loot"] = std::move(loot);
    AddGold(server, ToInt32(pack["gold"]));
    AddVipPoints(server, ToInt32(pack["gold"]) / 10);
    Give(server, pack["items"]);
    if (pack["dailyRewards"]) Subscribe(server, pack);
    DeliverReport(server, "purchase", std::move(report));
}

json::object Validate(Server &server, Node body) {
    const std::string product = ToUtf8(body["productId"]);
    const JsonPtr purchase = ParseJson(ToUtf8(body["purchaseData"]));
    const std::string token = ToUtf8(Node(purchase)["purchaseToken"]);
    json::value &used = server.world.player["usedReceipts"];
    if (!used.is_object()) used = json::object();
    const json::object &known = std::as_const(used).as_object();
    if (const json::value *pack = known.if_contains(token); pack && !token.empty())
        return Success({{"details", {{{"packId", *pack}, {"errorMessage", "Already validated"}}}}});
    json::object *offer = FindOffer(server, product);
    if (!offer) return Failure("There is no such pack.");
    const json::value pack = *offer;
    used.as_object()[token] = *Node(pack)["internalId"];
    Deliver(server, pack);
    TakeFromOffers(server, *offer);
    return Success({{"details", {{{"packId", *Node(pack)["internalId"]}, {"transactionId", token}}}}});
}

json::object AnswerGift(Server &server, Node body) {
    for (json::value &thread : server.world.mail["threads"].as_array()) {
        if (ToInt32(Node(thread)["threadId"]) != ToInt32(body["threadId"])) continue;
        json::object &gift = thread.as_object()["details"].as_object();
        if (ToUtf8(gift["status"]) != "pending") return Failure("That gift is not to be had any more.");
        const bool isAccepted = ToUtf8(body["action"]) == "accept";
        gift["status"] = isAccepted ? "accepted" : "rejected";
        if (isAccepted) Give(server, gift["items"]);
        return Success();
    }
    return Failure("There is no such gift.");
}

json::object Accept(Server &, Node) { return Success(); }

} // namespace

const std::vector<Route> storeRoutes = {{"city.paymentsHandler.addIntent", AddIntent},
                                        {"city.paymentsHandler.cancelIntent", Accept},
                                        {"city.paymentsHandler.validateTransaction", Validate},
                                        {"city.cityHandler.manageBuyForAFriendPack", AnswerGift},
                                        {"city.storeHandler.markAsSeen", Accept}};

} // namespace practice
