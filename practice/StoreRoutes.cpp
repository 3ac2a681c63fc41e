// The packs of the store, delivered once for each receipt. Purchases also count for the path of new buyers, the chain
// of deals and the chests of the gold rush.
#include "practice/Belongings.h"
#include "practice/Events.h"
#include "practice/Mailbox.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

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

// The subscription and its perks last for the pack's number of days.
void Subscribe(Server &server, Node pack) {
    const Node daily = pack["dailyRewards"];
    json::object rewards = daily->as_object();
    for (const char *key : {"bonuses", "perks"})
        if (pack[key]) rewards[key] = *pack[key];
    const json::object subscription{{"packId", *pack["internalId"]},
                                    {"storePackId", *pack["internalId"]},
                                    {"collected", false},
                                    {"isCollected", false},
                                    {"specialTitle", *pack["specialTitle"]},
                                    {"streak", 0},
                                    {"rewards", std::move(rewards)},
                                    {"isRenewed", *pack["storeSection"] == "subscriptions"}};
    json::object sent = subscription;
    for (const char *key : {"finishAt", "expirationDate"})
        sent[key] = ServerTime(std::int64_t{86400} * ToInt32(daily["days"]));
    server.world.player["subscriptions"].as_array().push_back(sent);
    server.Push("onSubscriptionUpdated", sent);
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
    UpdateOffers(server);
    server.Push("onRefreshStorePacks", ToText(Offers(server)));
}

// ---- What purchases count for

json::object *FindEvent(Server &server, const char *key, std::string_view value) {
    for (json::value &event : server.world.events["onRefreshEvents"].as_array())
        if (ToUtf8(Node(std::as_const(event))[key]) == value) return &event.as_object();
    return nullptr;
}

void SetPoints(Server &server, json::object &event, std::int64_t points) {
    event["points"] = points;
    server.Push("onRefreshEvent", {{"id", event["id"]}, {"points", points}});
}

// The chain's open deal: the one that needs exactly the points reached so far.
Node OpenDeal(const json::object &chain) {
    for (const auto &[key, deal] : Node(chain.at("prizes")).Members())
        if (ToInt32(Node(deal)["pointsNeeded"]) == ToInt32(chain.at("points"))) return Node(deal);
    return {};
}

void CountForChain(Server &server, Node pack) {
    json::object *chain = FindEvent(server, "type", "chainPromo");
    if (!chain || !pack["internalId"] || ToUtf8(OpenDeal(*chain)["packId"]) != ToUtf8(pack["internalId"])) return;
    SetPoints(server, *chain, ToInt64(chain->at("points")) + 1);
}

void CountForGoldRush(Server &server, int gold) {
    json::object *rush = FindEvent(server, "type", "recharge-rewards");
    if (!rush || !gold) return;
    const std::int64_t points = ToInt64(rush->at("points")) + gold;
    const std::string today = "prize" + ToUtf8(rush->at("currentPrizeId"));
    json::value &claimed = rush->at("claimablePrizes").as_object()[today].as_object()["claimed"];
    if (ToInt32(claimed) == 2 && points >= ToInt64(Node(rush->at("prizes"))[today]["pointsNeeded"])) claimed = 0;
    SetPoints(server, *rush, points);
}

// A step on the path of new buyers; empty after the last one.
Node PathStep(const Server &server, int number) {
    const auto &steps = Node(server.world.configuration.at("conversionPath")).Elements();
    return number <= std::ssize(steps) ? Node(steps[static_cast<std::size_t>(number - 1)]) : Node();
}

void CountForPath(Server &server, int gold) {
    json::object &path = server.world.player["conversionPath"].as_object();
    const Node step = PathStep(server, ToInt32(path["step"]));
    if (!step) return;
    path["amount"] = ToInt32(path["amount"]) + (ToUtf8(step["type"]) == "buyGold" ? gold : 1);
    server.Push("onRefreshConversionPath", path);
}

json::object CollectPathRewards(Server &server, Node) {
    json::object &path = server.world.player["conversionPath"].as_object();
    const int number = ToInt32(path["step"]);
    const Node step = PathStep(server, number);
    if (!step || ToInt32(path["amount"]) < ToInt32(step["amount"])) return Failure("This step is not finished.");
    GiveItems(server, step["rewards"]);
    path = {{"step", number + 1}, {"amount", 0}, {"completed", PathStep(server, number + 1) ? 0 : 1}};
    server.Push("onRefreshConversionPath", path);
    return Success();
}

json::object RewardForVideo(Server &server, Node) {
    json::object *chain = FindEvent(server, "type", "chainPromo");
    const Node deal = chain ? OpenDeal(*chain) : Node();
    if (ToUtf8(deal["unlockedBy"]) != "VideoAd") return Failure("There is no deal that a video unlocks.");
    GiveItems(server, deal["items"]);
    SetPoints(server, *chain, ToInt64(chain->at("points")) + 1);
    return Success();
}

// ---- Purchases

void Deliver(Server &server, Node pack) {
    json::object loot, report;
    for (const char *key : {"gold", "goldWorth", "items", "giftType", "perks"})
        if (pack[key]) loot[key] = *pack[key];
    for (const char *key : {"gold", "days", "items"}) // of the daily rewards
        if (const Node daily = pack["dailyRewards"][key]) loot[key] = *daily;
    if (pack["perks"]) loot.erase("days"); // it renews itself, so there is no total
    for (const auto &[type, bonus] : pack["bonuses"].Members()) {
        if (!loot.contains("bonuses")) loot["bonuses"] = json::object();
        loot["bonuses"].as_object()[type] = *Node(bonus)["value"];
    }
    const bool isBundle = static_cast<bool>(pack["bundleName"]);
    report[isBundle ? "bundleName" : "storeSection"] = *pack[isBundle ? "bundleName" : "storeSection"];
    report["loot"] = std::move(loot);
    AddGold(server, ToInt32(pack["gold"]));
    AddVipPoints(server, ToInt32(pack["gold"]) / 10);
    GiveItems(server, pack["items"]);
    if (pack["dailyRewards"]) Subscribe(server, pack);
    OpenPiggyBank(server, pack["internalId"]);
    for (json::value &event : server.world.events["onRefreshEvents"].as_array())
        if (const Node sold = Node(std::as_const(event))["battlePassPackId"];
            ToUtf8(sold) == ToUtf8(pack["internalId"]))
            event.as_object()["eventPass"] = true;
    for (const char *fund : {"growthFund", "monsterGrowthFund"})
        if (ToUtf8(Node(server.world.configuration[fund])["storePackId"]) == ToUtf8(pack["internalId"]))
            server.world.player[fund] = true;
    DeliverReport(server, "purchase", std::move(report));
    CountForPath(server, ToInt32(pack["gold"]));
    CountForGoldRush(server, ToInt32(pack["gold"]));
    CountForChain(server, pack);
}

// A token of the same price replaces the money.
json::object PayWithToken(Server &server, Node body) {
    json::object *offer = FindOffer(server, ToUtf8(body["productId"]));
    if (!offer) return Failure("There is no such pack.");
    const json::value pack = *offer;
    const std::string token = ToUtf8(Node(pack)["packGameTokenId"]);
    if (ToInt32(Node(server.world.player["items"])[token]) < 1) return Failure("You don't have this token.");
    AddItems(server, token, -1);
    Deliver(server, pack);
    TakeFromOffers(server, *offer);
    return Success();
}

json::object Validate(Server &server, Node body) {
    if (ToUtf8(body["specialStore"]) == "packGameToken") return PayWithToken(server, body);
    const std::string product = ToUtf8(body["productId"]);
    const JsonPtr purchase = ParseJson(ToUtf8(body["purchaseData"]));
    const std::string token = ToUtf8(Node(purchase)["purchaseToken"]);
    json::value &used = server.world.player["usedReceipts"];
    if (!used.is_object()) used = json::object();
    const json::object &known = std::as_const(used).as_object();
    if (const json::value *pack = known.if_contains(token); pack && !token.empty())
        return Success({{"details", {{{"packId", *pack}, {"errorMessage", "Already validated"}}}}});
    // Searches all packs, as the offer may be over when a payment arrives late.
    const auto &packs = Node(server.world.configuration["storePacks"]).Members();
    const auto sold = std::ranges::find_if(
        packs, [&](const auto &pack) { return ToUtf8(Node(pack.value())["externalId"]["android"]) == product; });
    if (sold == packs.end()) return Failure("There is no such pack.");
    const Node pack(sold->value());
    used.as_object()[token] = *pack["internalId"];
    Deliver(server, pack);
    if (json::object *offer = FindOffer(server, product)) TakeFromOffers(server, *offer);
    return Success({{"details", {{{"packId", *pack["internalId"]}, {"transactionId", token}}}}});
}

json::object AnswerGift(Server &server, Node body) {
    for (json::value &thread : server.world.mail["threads"].as_array()) {
        if (ToInt32(Node(thread)["threadId"]) != ToInt32(body["threadId"])) continue;
        json::object &gift = thread.as_object()["details"].as_object();
        if (ToUtf8(gift["status"]) != "pending") return Failure("This gift is no longer available.");
        const bool isAccepted = ToUtf8(body["action"]) == "accept";
        gift["status"] = isAccepted ? "accepted" : "rejected";
        if (isAccepted) GiveItems(server, gift["items"]);
        return Success();
    }
    return Failure("There is no such gift.");
}

json::object Accept(Server &, Node) { return Success(); }

} // namespace

void UpdateOffers(Server &server) {
    json::array &offers = Offers(server);
    for (auto offer = offers.begin(); offer != offers.end();) {
        json::value *left = offer->as_object().if_contains("timeLeft");
        const auto end = Utils::GetDateValue(Node(std::as_const(*offer))["endAt"]);
        if (left && end) *left = static_cast<std::int64_t>(ToSeconds(*end - FrameLoop::UtcNow()));
        offer = left && ToInt64(*left) <= 0 ? offers.erase(offer) : offer + 1;
    }
}

void AddDailyDeals(Server &server) {
    const std::int64_t left = 86400 * (Today() + 1) - SecondsSince1970();
    UpdateOffers(server);
    for (const auto &[id, pack] : Node(server.world.configuration["storePacks"]).Members()) {
        if (ToUtf8(Node(pack)["storeSection"]) != "dailyDeals" || FindOffer(server, id)) continue;
        json::object &offer = Offers(server).emplace_back(pack).as_object();
        offer["timeLeft"] = left;
        offer["endAt"] = ServerTime(left);
    }
    server.Push("onRefreshStorePacks", ToText(Offers(server)));
}

json::object ClaimDeal(Server &server, json::object &chain, Node deal) {
    if (ToInt32(deal["pointsNeeded"]) != ToInt32(chain.at("points")) || deal["unlockedBy"])
        return Failure("This deal is not open.");
    GiveItems(server, deal["items"]);
    SetPoints(server, chain, ToInt64(chain.at("points")) + 1);
    return Success();
}

static const Routes routes = {{"city.paymentsHandler.addIntent", AddIntent},
                              {"city.paymentsHandler.cancelIntent", Accept},
                              {"city.paymentsHandler.validateTransaction", Validate},
                              {"city.cityHandler.manageBuyForAFriendPack", AnswerGift},
                              {"city.paymentsHandler.collectConversionPathRewards", CollectPathRewards},
                              {"city.eventHandler.chainPromoVideoAdReward", RewardForVideo},
                              {"city.storeHandler.markAsSeen", Accept}};

} // namespace practice
