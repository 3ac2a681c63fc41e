// The gifts that members of the alliance get from one another's purchases.
#include "practice/Belongings.h"
#include "practice/Quests.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

json::array &Gifts(Server &server) { return server.world.player["allianceGifts"].as_array(); }

bool IsClosed(const json::value &gift) { return ToUtf8(Node(gift)["status"]) == "available"; }
bool IsOver(const json::value &gift) {
    const auto end = Utils::GetDateValue(Node(gift)["expireAt"]);
    return !IsClosed(gift) || (end && *end <= FrameLoop::UtcNow());
}

// Each opened gift brings the alliance closer to its next gift level.
void AddGiftPoints(Server &server, int points) {
    json::object &level = server.world.player["allianceGiftLevel"].as_object();
    int current = ToInt32(level["points"]) + points;
    if (const int required = ToInt32(level["pointsRequired"]); current >= required) {
        current -= required;
        level["level"] = ToInt32(level["level"]) + 1;
        level["pointsRequired"] = required + 200;
    }
    level["points"] = current;
    server.Push("onRefreshAllianceGiftLevel", level);
}

// The reply omits the buyer, whom the client already knows.
json::object Open(Server &server, json::value &gift) {
    gift.as_object()["status"] = "collected";
    const Node data(std::as_const(gift)), reward = data["reward"];
    if (reward["itemId"]) AddItems(server, ToUtf8(reward["itemId"]), 1);
    if (reward["loyaltyPoints"]) AddAlliancePoints(server, ToInt32(reward["loyaltyPoints"]), false);
    if (reward["gold"]) AddGold(server, ToInt32(reward["gold"]));
    CountAction(server, {"collect", "allianceGift"});
    AddGiftPoints(server,
                  ToInt32(Node(server.world.configuration["allianceGifts"])[ToUtf8(data["giftType"])]["points"]));
    return {{"id", *data["id"]}, {"giftType", *data["giftType"]}, {"status", "collected"}, {"reward", *reward}};
}

json::value *Find(Server &server, Node id) {
    for (json::value &gift : Gifts(server))
        if (ToInt32(Node(std::as_const(gift))["id"]) == ToInt32(id)) return &gift;
    return nullptr;
}

json::object Collect(Server &server, Node body) {
    json::value *gift = Find(server, body["id"]);
    return gift && !IsOver(*gift) ? Success(Open(server, *gift)) : Failure("This gift can no longer be opened.");
}

json::object CollectAll(Server &server, Node) {
    json::array collected;
    for (json::value &gift : Gifts(server))
        if (!IsOver(gift)) collected.push_back(Open(server, gift));
    return Success({{"collectedGifts", std::move(collected)}});
}

json::object ClearGift(Server &server, Node body) {
    json::value *gift = Find(server, body["id"]);
    if (!gift || !IsOver(*gift)) return Failure("The gift is still closed.");
    Gifts(server).erase(gift);
    return Success();
}

json::object ClearExpired(Server &server, Node) {
    json::array &gifts = Gifts(server);
    gifts.erase(std::remove_if(gifts.begin(), gifts.end(), IsOver), gifts.end());
    return Success();
}

} // namespace

void SendAllianceGift(Server &server, std::size_t member) {
    constexpr int types[] = {1, 7, 2, 8, 3, 9, 4, 14, 5}, items[] = {103, 251, 202, 101, 505}, mostWaiting = 10;
    if (std::ranges::count(Gifts(server), false, IsOver) >= mostWaiting) return; // each one takes a tap to open
    const int id = 1000 + server.world.gifts++;
    const int type = id % 50 == 49 ? 100 : types[static_cast<std::size_t>(id) % std::size(types)]; // gold is rare
    json::object gift{{"id", id},
                      {"giftType", type},
                      {"status", "available"},
                      {"expireAt", ServerTime(86400)},
                      {"reward", {{"itemId", items[static_cast<std::size_t>(id) % std::size(items)]}}}};
    if (type == 100) {
        gift["reward"] = {{"gold", 150}};
    } else {
        gift["playerName"] = AllianceMember(server, member).at("name");
        gift["packId"] = 5 + id % 3;
    }
    Gifts(server).push_back(gift);
    server.Push("onRefreshAllianceGift", gift);
}

static const Routes routes = {{"city.allianceHandler.collectGift", Collect},
                              {"city.allianceHandler.collectAllGifts", CollectAll},
                              {"city.allianceHandler.clearGift", ClearGift},
                              {"city.allianceHandler.clearExpiredGifts", ClearExpired}};

} // namespace practice
