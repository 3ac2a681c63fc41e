// The player's settings, and the rewards from friends and from the game's pages in social networks.
#include "city/BuildingsTypes.h"
#include "practice/Belongings.h"
#include "practice/Construction.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

json::object ChangePushSettings(Server &server, Node body) {
    for (const auto &[id, value] : body["pushNotificationSettings"].Members()) server.world.pushSettings[id] = value;
    return Success();
}

json::object ClaimSocialLink(Server &server, Node body) {
    const std::string id = ToUtf8(body["linkId"]);
    const Node link = Node(server.world.configuration["socialLinks"])[id];
    if (!link) return Failure("There is no such page.");
    json::object &claimed = server.world.player["socialLinks"].as_object();
    if (claimed.contains(id)) return Refusal("You have already claimed this reward.");
    claimed[id] = true;
    AddGold(server, ToInt32(link["gold"]));
    return Success();
}

json::object Rate(Server &server, Node body) {
    const std::string answer = ToUtf8(body["rated"]);
    if (answer == "YES" && ToBoolean(server.world.player["shouldShowRateMyAppGift"])) AddGold(server, 500);
    if (answer != "LATER")
        for (const char *key : {"shouldShowRateMyApp", "shouldShowRateMyAppGift"}) server.world.player[key] = false;
    return Success();
}

// The player's friends are members of the alliance.
json::object DescribeFriend(const json::value &member) {
    json::object result;
    for (const char *key : {"id", "name", "allianceAcronym"})
        if (const Node value = Node(member)[key]) result[key] = *value;
    return result;
}

json::object GetReferrals(Server &server, Node) {
    const json::value member = AllianceMember(server, 1);
    json::object referral = DescribeFriend(member);
    referral["castleLevel"] = CastleLevelOf(server, member);
    return Success({{"referrals", json::array{std::move(referral)}}});
}

// The reward of the castle level that is nearest to the player's.
int ReferralGold(Server &server) {
    const int castle = LevelOfBuilding(server, BuildingsTypes::CASTLE);
    int gold = 0, nearest = 100;
    for (const auto &[level, reward] : Node(server.world.configuration["referralRewards"]).Members())
        if (const int distance = std::abs(KeyTo<int>(level) - castle); distance < nearest) {
            nearest = distance;
            gold = ToInt32(Node(reward)["gold"]);
        }
    return gold;
}

json::object SetReferrer(Server &server, Node body) {
    const std::string code = ToUtf8(body["referralCode"]);
    if (code == ToUtf8(server.world.player["referralCode"])) return Refusal("User cannot refer himself");
    if (code != "ELM34") return Refusal("Invalid referral code");
    const json::value member = AllianceMember(server, 2);
    json::object referrer = DescribeFriend(member);
    referrer["castle"] = {{"level", CastleLevelOf(server, member)}};
    server.world.player["referrer"] = referrer;
    AddGold(server, ReferralGold(server));
    return Success({{"referrer", std::move(referrer)}});
}

// ---- The friends' gold mine

constexpr int giftsPause = 24 * 60 * 60;

json::object GetGoldSent(Server &server, Node) {
    json::array sent;
    for (const auto &[id, end] : Node(server.world.player.if_contains("goldSent")).Members())
        if (const std::int64_t left = ToInt64(Node(end)) - SecondsSince1970(); left > 0)
            sent.push_back({{"receiverId", id}, {"timeLeft", left}});
    return Success({{"goldSent", std::move(sent)}});
}

// The friend sends gold back after a while.
void ScheduleGoldFromFriend(Server &server, const std::string &id) {
    server.Schedule("gold from " + id, 20, [&server, id] {
        server.world.player["fbGoldReceived"].as_array().push_back(
            {{"senderId", id}, {"collected", "no"}, {"sentOn", ServerTime()}});
        const std::string name(1, static_cast<char>(std::toupper(id.front())));
        server.Push("onFbGoldReceived", {{"fbSenderId", id}, {"fbName", name + id.substr(1)}});
    });
}

bool IsOver(const json::value &gift) { // not collected within a day
    const auto sentOn = Utils::GetDateValue(Node(gift)["sentOn"]);
    return sentOn && *sentOn + std::chrono::hours(24) <= FrameLoop::UtcNow();
}

json::object SendGold(Server &server, Node body) {
    json::value &sent = server.world.player["goldSent"];
    if (!sent.is_object()) sent = json::object();
    for (const json::value &receiver : body["fbUsers"].Elements()) {
        const std::string id = ToUtf8(Node(receiver));
        if (id.empty()) continue;
        sent.as_object()[id] = SecondsSince1970() + giftsPause;
        ScheduleGoldFromFriend(server, id);
    }
    return Success();
}

json::object CollectGoldReceived(Server &server, Node) {
    const int level = LevelOfBuilding(server, BuildingsTypes::GOLD_MINE);
    const Node mine = Node(server.world.configuration["buildings"])[std::to_string(BuildingsTypes::GOLD_MINE)];
    json::array &gifts = server.world.player["fbGoldReceived"].as_array();
    gifts.erase(std::remove_if(gifts.begin(), gifts.end(), IsOver), gifts.end());
    json::value &collected = server.world.player["fbGoldCollected"];
    const int limit = ToInt32(mine["levels"][std::to_string(level)]["totalCollectionLimit"]) - ToInt32(collected);
    const int count = std::clamp(limit, 0, static_cast<int>(gifts.size()));
    gifts.erase(gifts.begin(), gifts.begin() + count);
    collected = ToInt32(collected) + count;
    if (count > 0) AddGold(server, 10 * count);
    return Success({{"collectCount", count}});
}

} // namespace

static const Routes routes = {
    {"city.cityHandler.changePushNotificationSettings", ChangePushSettings},
    {"city.trackingHandler.socialLink", ClaimSocialLink},
    {"city.trackingHandler.rateMyApp", Rate},
    {"city.facebookHandler.getReferrals", GetReferrals},
    {"city.facebookHandler.setReferrer", SetReferrer},
    {"city.facebookHandler.getGoldSent", GetGoldSent},
    {"city.facebookHandler.sendGold", SendGold},
    {"city.facebookHandler.collectGoldReceived", CollectGoldReceived},
};

} // namespace practice
