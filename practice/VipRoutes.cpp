// VIP and its shop, login rewards, funds, subscriptions, coupons, and the token for the web shop.
#include "city/BuildingsTypes.h"
#include "practice/Belongings.h"
#include "practice/Construction.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include "store/PlayerStore.h"

namespace practice {

using namespace ConvertJson;

static json::object &Vip(Server &server) { return server.world.player["vip"].as_object(); }

void AddVipPoints(Server &server, std::int64_t points) {
    json::object &vip = Vip(server);
    points += ToInt64(vip["points"]);
    std::int64_t level = ToInt64(vip["level"]);
    const Node levels = server.world.configuration["vipLevels"];
    for (Node next; (next = levels[std::to_string(level + 1)]) && points >= ToInt64(next["pointsNeeded"]); ++level)
        points -= ToInt64(next["pointsNeeded"]);
    vip["level"] = level;
    vip["points"] = points;
    server.Push("onRefreshVip", vip);
}

// Removes "expireAt" at the end: the client counts VIP as active while it is set.
void ScheduleEndOfVip(Server &server) {
    const auto end = Utils::GetDateValue(Node(server.world.player["vip"])["expireAt"]);
    if (!end) return;
    server.ScheduleAt("vip", *end, [&server] {
        Vip(server).erase("expireAt");
        server.Push("onRefreshVip", Vip(server));
    });
}

namespace {

json::object CollectPoints(Server &server, Node body) {
    json::object &vip = Vip(server);
    const VIPState state{Node(vip)};
    if (!state.CanCollectPoints()) return Refusal("You have already collected today's points.");
    const std::uint32_t points = state.VipPointsEarnedToday(state.DaysInARow);
    if (ToUInt32(body["todaysPoints"]) != points) return Failure("Today's points have changed.");
    vip["lastCollectDay"] = ServerTime();
    AddVipPoints(server, points);
    return Success();
}

json::object CollectChest(Server &server, Node) {
    json::object &vip = Vip(server);
    if (!VIPState{Node(vip)}.CanCollectChest()) return Refusal("You have already collected today's chest.");
    const Node level = Node(server.world.configuration["vipLevels"])[ToUtf8(vip["level"])];
    const json::array &loot = level["freeChest"].Elements();
    GiveItems(server, level["freeChest"]);
    vip["lastChestCollectDay"] = ServerTime();
    server.Push("onRefreshVip", vip);
    return Success({{"loot", std::move(loot)}});
}

// The list gives the limit of purchases and the required VIP level.
json::object BuyInVipShop(Server &server, Node body) {
    const std::string list = body["list"] ? ToUtf8(body["list"]) : "default", position = ToUtf8(body["position"]);
    const int amount = std::max(1, ToInt32(body["amount"]));
    json::value &bought = server.world.player["vipShop"].as_object()[position];
    const int before = bought.is_null() ? 0 : ToInt32(bought);
    for (const json::value &element : Node(server.world.configuration["vipShopByList"])[list].Elements()) {
        const Node offer(element);
        if (ToUtf8(offer["position"]) != position || ToInt32(offer["itemId"]) != ToInt32(body["itemId"])) continue;
        if (ToInt32(offer["vipLevel"]) > ToInt32(Node(server.world.player["vip"])["level"]))
            return Failure("Your VIP level is too low.");
        if (before + amount > ToInt32(offer["limit"])) return Failure("This is sold out.");
        const std::int64_t cost = std::int64_t{amount} * ToInt32(offer["price"]);
        const std::string currency = ToUtf8(offer["currency"]);
        const json::value price{{currency, cost}};
        if (currency == "6" ? Gold(server) < cost : !Pay(server, price))
            return Failure("You don't have enough of this.");
        if (currency == "6") AddGold(server, -static_cast<int>(cost));
        bought = before + amount;
        AddItems(server, ToUtf8(offer["itemId"]), amount);
        return Success();
    }
    return Failure("This is no longer on offer.");
}

// Today's login reward, doubled after a video.
json::object CollectDailyBonus(Server &server, Node body) {
    json::object &bonus = server.world.player["dailyBonus"].as_object();
    if (!ToBoolean(bonus["available"])) return Refusal("You have already collected today's reward.");
    for (const json::value &element : Node(bonus["rewards"]).Elements())
        if (const Node reward(element); ToInt32(reward["day"]) == ToInt32(bonus["rewardId"]))
            AddItems(server, ToUtf8(reward["itemId"]), ToInt32(reward["amount"]) * (body["videoAd"] ? 2 : 1));
    bonus["available"] = false;
    return Success();
}

// A fund pays its owner gold for each level reached, once per level.
json::object CollectFund(Server &server, const char *name, Node body, int reached) {
    const int level = ToInt32(body["level"]);
    const Node gold = Node(server.world.configuration[name])["levels"][std::to_string(level)];
    json::array &claimed = server.world.player[std::string(name) + "Prizes"].as_array();
    if (!gold || level > reached || !ToBoolean(server.world.player[name])
        || std::ranges::count(claimed, json::value(level)) > 0)
        return Failure("There is nothing to collect.");
    claimed.push_back(level);
    AddGold(server, ToInt32(gold));
    return Success();
}

json::object CollectGrowthFund(Server &server, Node body) {
    return CollectFund(server, "growthFund", body, LevelOfBuilding(server, BuildingsTypes::CASTLE));
}

json::object CollectMonsterFund(Server &server, Node body) {
    return CollectFund(server, "monsterGrowthFund", body,
                       ToInt32(Node(server.world.player["killedMonsterLevelByType"])["1"]));
}

// Today's rewards from a subscription.
json::object CollectSubscription(Server &server, Node body) {
    for (json::value &element : server.world.player["subscriptions"].as_array()) {
        json::object &subscription = element.as_object();
        if (ToInt32(subscription["packId"]) != ToInt32(body["packId"]) || ToBoolean(subscription["collected"]))
            continue;
        for (const char *key : {"collected", "isCollected"}) subscription[key] = true;
        const Node rewards(subscription["rewards"]);
        AddGold(server, ToInt32(rewards["gold"]));
        GiveItems(server, rewards["items"]);
        return Success();
    }
    return Refusal("There is nothing to collect today.");
}

json::object RedeemCoupon(Server &server, Node body) {
    constexpr const char *code = "OAK2024";
    if (ToUtf8(body["code"]) != code) return Refusal("Invalid coupon code");
    if (std::exchange(server.world.player["coupon"], code) == code) return Refusal("Already redeemed");
    AddItems(server, "103", 5);
    AddItems(server, "251", 2);
    return Success({{"rewards", {{{"id", "103"}, {"amount", 5}}, {{"id", "251"}, {"amount", 2}}}}});
}

json::object RenewToken(Server &server, Node) {
    static int tokens = 0;
    const std::string token = "practice-" + ToUtf8(server.world.user["id"]) + "-" + std::to_string(++tokens);
    return Success({{"qornToken", {{"token", token}, {"expireAt", ServerTime(30 * 60)}}}});
}

} // namespace

static const Routes routes = {
    {"city.cityHandler.collectVipPoints", CollectPoints},
    {"city.cityHandler.collectVipChest", CollectChest},
    {"city.vipShopHandler.buy", BuyInVipShop},
    {"city.cityHandler.collectDailyBonus", CollectDailyBonus},
    {"city.cityHandler.collectDailySubscription", CollectSubscription},
    {"city.couponsHandler.validate", RedeemCoupon},
    {"city.paymentsHandler.collectGrowthFund", CollectGrowthFund},
    {"city.paymentsHandler.collectMonsterGrowthFund", CollectMonsterFund},
    {"city.qornTokenHandler.refresh", RenewToken},
};

} // namespace practice
