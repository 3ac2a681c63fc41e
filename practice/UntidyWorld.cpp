#include "practice/UntidyWorld.h"
#include "platform/Json.h"
#include "practice/Battlefield.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include <set>

namespace practice {
namespace {

constexpr int billions = 1234567890, millions = 12345678;

void ForEachMember(json::value &object, const std::function<void(json::value &)> &change) {
    for (auto &&member : object.as_object()) change(member.value());
}

using Names = std::map<std::string, std::string, std::less<>>;

void Rename(json::value &value, const Names &names) {
    if (value.is_string()) {
        if (const auto found = names.find(std::string_view(value.as_string())); found != names.end())
            value = found->second;
    } else if (value.is_array()) {
        for (json::value &one : value.as_array()) Rename(one, names);
    } else if (value.is_object()) {
        for (auto &&member : value.as_object())
            if (member.key() != "faces") Rename(member.value(), names);
    }
}

// As wide as names may be, and still different from each other.
void LengthenNames(World &world) {
    Names names{
        {"OAK", "WMMW"}, {"Oakheart", "Wolfgangs Mammutjagd"}, {"RVN", "WMWM"}, {"Ravens", "Mammutwolfgemeinde M"}};
    const auto add = [&](const json::value &name) {
        const std::string text(name.as_string());
        names[text] = (text + "WOLFGANGMAGNUMWOLF").substr(0, 12);
    };
    add(world.user["name"]);
    for (const json::value &name : world.map["names"].as_array()) add(name);
    for (const char *list : {"members", "applications", "invites"})
        for (const json::value &player : world.alliance[list].as_array()) add(player.at("name"));
    for (const json::value &other : world.alliance["others"].as_array()) {
        names[std::string(other.at("name").as_string())] = "Mammutwolfgemeinde W";
        names[std::string(other.at("acronym").as_string())] = "MWWM";
    }
    for (json::object *part : {&world.user, &world.player, &world.map, &world.alliance, &world.chat, &world.mail,
                               &world.events, &world.battlefield})
        for (auto &&member : *part) Rename(member.value(), names);
}

bool IsListOfRewards(const json::value &value) {
    if (!value.is_array() || value.as_array().empty() || !value.as_array()[0].is_object()) return false;
    const json::object &first = value.as_array()[0].as_object();
    return first.size() == 2 && first.contains("id") && first.contains("amount");
}
void AddRewards(json::array &rewards) {
    const bool isText = rewards[0].at("id").is_string();
    int amount = 12345;
    for (const char *id : {"101", "103", "201", "202", "211", "251", "361", "364", "581", "104"}) {
        if (rewards.size() >= 10) break;
        rewards.push_back({{"id", isText ? json::value(id) : json::value(std::stoi(id))}, {"amount", amount}});
        amount = amount == 5 ? 12345 : 5;
    }
}
void SpreadSteps(json::value &prizes) {
    constexpr int steps[] = {100, 500, 2000, 12350, 25000, 250000, 1234567, 12345678, 123456789};
    const int *step = steps;
    ForEachMember(prizes, [&](json::value &prize) {
        if (prize.is_object() && prize.as_object().size() > 1 && prize.as_object().contains("pointsNeeded")
            && step != std::end(steps))
            prize.as_object()["pointsNeeded"] = *step++;
    });
}

// Large amounts, long lists of rewards, and uneven steps, wherever the servers send such.
void Enlarge(json::value &value) {
    static const std::set<std::string_view> amounts{"power",
                                                    "troopsDestroyed",
                                                    "score",
                                                    "troopsKilled",
                                                    "kills",
                                                    "powerLost",
                                                    "initialTroopsAmount",
                                                    "troopsLostAmount",
                                                    "troopsKilledAmount",
                                                    "troopsInjuredAmount",
                                                    "troopsCount",
                                                    "troopsImprisonedAmount",
                                                    "troopsKilledBy",
                                                    "troopsInjuredBy",
                                                    "xpEarned",
                                                    "xpBonus",
                                                    "troopSent",
                                                    "troopsRemaining",
                                                    "total",
                                                    "estimated",
                                                    "goldWorth",
                                                    "loyaltyPoints",
                                                    "membersCount",
                                                    "battlePoints"};
    if (value.is_array())
        for (json::value &one : value.as_array()) Enlarge(one);
    if (!value.is_object()) return;
    const bool isChain = ConvertJson::ToUtf8(Node(value)["type"]) == "chainPromo"; // its deals need 1, 2, 3 … points
    for (auto &&member : value.as_object()) {
        json::value &one = member.value();
        if (amounts.contains(member.key()) && one.is_int64() && one.as_int64() > 100) one = billions;
        if (member.key() != "tokens" && IsListOfRewards(one)) AddRewards(one.as_array());
        if (member.key() == "prizes" && one.is_object() && !isChain) SpreadSteps(one);
        Enlarge(one);
    }
}

// Data that the practice server makes up when it is asked.
void EnlargeReplies(Server &server) {
    for (const std::string_view route : Routes::Names())
        for (const char *part : {"ank", "rofile", "getMembers", "eport"})
            if (route.find(part) != route.npos)
                server.AnswerAlways(route, [&server, route](Node body) {
                    json::value reply = Routes::Find(route)->answer(server, body);
                    Enlarge(reply);
                    return ToText(reply);
                });
}

void SetSeason(World &world, int season) {
    world.configuration["specialEvent"] = season;
    for (json::value *events : {&world.events["onRefreshEvents"], &world.player["shopEvents"]})
        for (json::value &event : events->as_array()) event.as_object()["specialEvent"] = season;
}

void Grow(World &world) { // an old and rich player
    const std::string later = ServerTime(400 * 86400 + 5000);
    const std::string description =
        "We are looking for active players who fight with us every evening, donate to the research and help each "
        "other. "
        "Write to one of our officers before you apply, and tell them your power and your time zone!";
    world.player["description"] = description;
    world.alliance["alliance"].as_object()["description"] = description;
    for (json::value &other : world.alliance["others"].as_array()) other.as_object()["description"] = description;
    ForEachMember(world.configuration["kingdoms"],
                  [](json::value &kingdom) { kingdom.as_object()["name"] = "Wolfgangs Mammutmoor"; });
    for (json::value &mark : world.map["bookmarks"].as_array()) mark.as_object()["name"] = "Mammutwolfgangsmoor W";

    for (json::value &event : world.events["onRefreshEvents"].as_array())
        for (const char *end : {"finishAt", "claimBy"})
            if (event.as_object().contains(end)) event.as_object()[end] = later;
    for (json::value &pack : world.events["onRefreshStorePacks"].as_array())
        if (pack.as_object().contains("endAt")) pack.as_object()["endAt"] = later;
    ForEachMember(world.player["boosts"], [&](json::value &boost) { boost.as_object()["finishAt"] = later; });
    json::object &vip = world.player["vip"].as_object();
    vip["level"] = 14;
    vip["points"] = billions / 1000;
    vip["expireAt"] = later;

    json::array &times = BattleOf(world)["stages"].at("battleStage").at("dateSlots").as_array();
    times.resize(12, json::value(times.front())); // a copy, as the array moves

    for (json::value &building : world.player["buildings"].as_array())
        if (building.is_object()) building.as_object()["level"] = 29;
    for (json::value &one : world.player["commanders"].as_array()) {
        json::object &commander = one.as_object();
        commander["level"] = 39;
        commander["rank"] = 4;
        commander["sp"] = 123;
    }
    ForEachMember(world.player["items"], [](json::value &owned) { owned = billions / 1000; });
    world.player["gold"] = {{"amount", billions}};
    for (auto &[type, resource] : world.events["onRefreshResources"].as_object())
        if (resource.is_object()) resource.as_object()["amount"] = billions;
    if (json::value *owned = world.user.if_contains("allianceResources"))
        for (const char *resource : {"1", "2", "3", "4", "5", "loyaltyPoints"}) owned->as_object()[resource] = billions;
    for (const auto &[event, troops] : {std::pair("onRefreshTroops", "troops"),
                                        {"onRefreshTroopsInjured", "troopsInjured"},
                                        {"onRefreshTroopsImprisoned", "troops"}})
        ForEachMember(world.events[event].as_object()[troops],
                      [](json::value &type) { ForEachMember(type, [](json::value &tier) { tier = millions; }); });
}

void ExtendDefinitions(json::object &configuration) {
    for (const char *table : {"vipLevels", "donationPrizes", "conversionPath", "storePacks", "chapters"})
        Enlarge(configuration[table]);
    for (const char *table : {"newForts", "newMonsters"})
        ForEachMember(configuration[table], [](json::value &type) {
            ForEachMember(type.as_object()["levels"], [](json::value &level) {
                json::array &rewards = level.as_object()["rewards"].as_array();
                for (const int id : {103, 202, 259, 321, 201, 211, 251, 361, 364, 581, 104, 105})
                    if (rewards.size() < 12) rewards.push_back(id);
            });
        });
    // A commander who is newer than this version of the game.
    json::object &commanders = configuration["commanders"].as_object();
    json::object stranger = commanders["12"].as_object();
    stranger["spec"] = "Sailing";
    stranger["talents"].at("1").at("levels").at("1").as_object()["requirements"] = 12345;
    commanders["99"] = std::move(stranger);

    const json::value bonuses{{"13", "10"}, {"14", "10"}, {"15", "10"}, {"3", "20"},
                              {"2", "15"},  {"27", "10"}, {"31", "5"},  {"16", "5"}};
    ForEachMember(configuration["newKingdomTitles"],
                  [&](json::value &side) { ForEachMember(side, [&](json::value &title) { title = bonuses; }); });
}

} // namespace

void MakeUntidy(Server &server, int season) {
    World &world = server.world;
    for (json::object *part :
         {&world.user, &world.player, &world.alliance, &world.mail, &world.events, &world.battlefield})
        for (auto &&member : *part) Enlarge(member.value());
    ExtendDefinitions(world.configuration);
    Grow(world);
    LengthenNames(world);
    world.player["referralCode"] = "WOLFGANG-MAGNUM-2026-WM"; // as long as invitations can be
    SetSeason(world, season);
    EnlargeReplies(server);
}

} // namespace practice
