// The player's settings, and what friends and the game's pages in social networks bring.
#include "practice/Belongings.h"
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

json::object GetReferrals(Server &server, Node) {
    const json::object &member = Member(server, 1);
    return Success({{"referrals",
                     {{{"id", *Node(member)["id"]},
                       {"name", *Node(member)["name"]},
                       {"allianceAcronym", ""},
                       {"castleLevel", 7}}}}});
}

json::object SetReferrer(Server &server, Node body) {
    const std::string code = ToUtf8(body["referralCode"]);
    if (code == ToUtf8(server.world.player["referralCode"])) return Refusal("User cannot refer himself");
    if (code != "ELM34") return Refusal("Invalid referral code");
    const json::object &member = Member(server, 2);
    json::object referrer{{"id", *Node(member)["id"]},
                          {"name", *Node(member)["name"]},
                          {"allianceAcronym", ""},
                          {"castle", {{"level", 12}}}};
    server.world.player["referrer"] = referrer;
    return Success({{"referrer", std::move(referrer)}});
}

} // namespace

const std::vector<Route> accountRoutes = {
    {"city.cityHandler.changePushNotificationSettings", ChangePushSettings},
    {"city.trackingHandler.socialLink", ClaimSocialLink},
    {"city.facebookHandler.getReferrals", GetReferrals},
    {"city.facebookHandler.setReferrer", SetReferrer},
};

} // namespace practice
