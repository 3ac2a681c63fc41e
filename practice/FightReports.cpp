#include "practice/FightReports.h"
#include "practice/Armies.h"
#include "practice/Belongings.h"
#include "practice/Construction.h"
#include "practice/Jobs.h"
#include "practice/Mailbox.h"
#include "practice/Server.h"
#include "state/Kingdoms.h"

namespace practice {

using namespace ConvertJson;

namespace {

json::array ItemsOf(const Fighter &fighter) {
    json::array items;
    for (const auto &[id, amount] : fighter.items) items.push_back({{"id", id}, {"amount", amount}});
    return items;
}

// Identifies a player, a wonder (by "type") or a fort (also by "level").
json::object NamesOf(const json::object &player) {
    json::object names;
    for (const char *key : {"id", "name", "allianceAcronym", "side", "type", "level"})
        if (const json::value *value = player.if_contains(key)) names[key] = *value;
    return names;
}

json::object OwnBonuses(const Server &server, const Fighter &player) {
    const int commander = ToInt32(Node(player.commander.if_contains("id")));
    json::object fractions;
    for (int type = 1; type < SentBonuses::count; ++type)
        if (const double percent = BonusOf(server, static_cast<SentBonuses::Type>(type), commander))
            fractions[std::to_string(type)] = percent / 100;
    return fractions;
}

json::object SideOf(const Server &server, const Fighters &side) {
    json::object army = NamesOf(side.front().player);
    army["location"] = PlaceToJson(side.front().city);
    std::int64_t power = 0;
    json::array members;
    for (const Fighter &fighter : side) {
        power += PowerOf(server, fighter.killed);
        members.push_back({{"player", NamesOf(fighter.player)},
                           {"troopsCount", fighter.sent.totalTroopsCount},
                           {"troopsLostAmount", fighter.killed.totalTroopsCount + fighter.injured.totalTroopsCount},
                           {"troopsKilledBy", fighter.kills},
                           {"troopsInjuredBy", fighter.wounds},
                           {"troops", fighter.sent.ToJson()},
                           {"troopsKilled", fighter.killed.ToJson()},
                           {"troopsImprisoned", fighter.imprisoned.ToJson()},
                           {"troopsInjured", fighter.injured.ToJson()},
                           {"troopsRemaining", fighter.Left().ToJson()},
                           {"loot", {{"items", ItemsOf(fighter)}}},
                           {"commander", {{"xpEarned", fighter.experience}}}});
    }
    army["powerLost"] = power;
    army["initialTroopsAmount"] = Sum(side, &Fighter::sent);
    const int killed = Sum(side, &Fighter::killed), injured = Sum(side, &Fighter::injured);
    army["troopsLostAmount"] = killed + injured;
    army["troopsKilledAmount"] = killed;
    army["troopsImprisonedAmount"] = Sum(side, &Fighter::imprisoned);
    army["troopsInjuredAmount"] = injured;
    army["members"] = std::move(members);
    if (json::object commander = side.front().commander; !commander.empty()) {
        const int level = ToInt32(Node(commander.if_contains("level")));
        commander["xpEarned"] = side.front().experience;
        army["commander"] = std::move(commander);
        army["bonuses"] = {{"13", 0.01 * level}, {"14", 0.08}, {"15", 0.005 * level}, {"19", 0.1}, {"24", 0.06}};
    }
    if (IsPlayer(server, side.front())) army["bonuses"] = OwnBonuses(server, side.front());
    return army;
}

void ReportMonster(Server &server, const Target &target, bool isWon, const Fighter &attacker) {
    const DisplayPosition shown = Game::m_Kingdoms.GetKingdomDisplayGridPosition(target.place);
    const Node highest = Node(server.world.player["killedMonsterLevelByType"])["1"];
    DeliverReport(server, "monsterAttack",
                  {{"result", isWon ? "victory" : "defeat"},
                   {"isFirstKill", isWon && ToInt32(target.object->at("level")) > ToInt32(highest)},
                   {"location", {{"x", shown.x}, {"y", shown.y}}},
                   {"monster", {{"level", target.object->at("level")}, {"type", 1}}},
                   {"powerLost", PowerOf(server, attacker.killed)},
                   {"troopSent", attacker.sent.totalTroopsCount},
                   {"troopsRemaining", attacker.Left().totalTroopsCount},
                   {"troopsKilledAmount", attacker.killed.totalTroopsCount},
                   {"troopsImprisonedAmount", attacker.imprisoned.totalTroopsCount},
                   {"troopsInjuredAmount", attacker.injured.totalTroopsCount},
                   {"loot", {{"items", ItemsOf(attacker)}}},
                   {"commander", {{"xpEarned", attacker.experience}}}});
}

} // namespace

void ReportFight(Server &server, const char *type, const Target &target, std::string_view winner,
                 const Fighters &attackers, const Fighters &defenders) {
    if (target.kind == std::string_view("Monster"))
        return ReportMonster(server, target, winner == "attacker", attackers.front());
    json::object attacker = SideOf(server, attackers), defender = SideOf(server, defenders), lost;
    for (const Fighter &victor : attackers) {
        if (IsPlayer(server, victor)) attacker["resourcesGained"] = victor.resources;
        for (const auto &[resource, amount] : victor.resources) {
            json::value &sum = lost[resource];
            sum = ToInt64(sum) + ToInt64(amount);
        }
    }
    defender["resourcesLost"] = std::move(lost);
    DeliverReport(server, type,
                  {{"targetType", target.kind},
                   {"battleAt", PlaceToJson(target.place)},
                   {"winner", winner},
                   {"attacker", std::move(attacker)},
                   {"defender", std::move(defender)}});
}

void ReportScouting(Server &server, GridPosition place) {
    const Target target = TargetAt(server, place);
    if (!target.kind) return; // they have left
    const Fighters defenders = DefendersOf(server, target);
    const TroopsData &troops = defenders.front().sent;
    json::object defender = NamesOf(defenders.front().player), report;
    if (target.kind == std::string_view("Wonder")) {
        defender["type"] = target.object->at("type");
        defender["reinforcements"] = {{"count", {{"estimated", troops.totalTroopsCount}}},
                                      {"details", {{"estimated", troops.ToJson()}}}};
    } else {
        defender["troops"] = {{"count", {{"total", troops.totalTroopsCount}}},
                              {"details", {{"total", {{"tiers", troops.ToJson()}}}}}};
        defender["resources"] = StoresOf(server, target);
    }
    if (target.kind == std::string_view("Player")) {
        const int level = ToInt32(Node(target.object->if_contains("level")));
        defender["commander"] = defenders.front().commander;
        defender["buildings"] = {{{"type", 1}, {"level", level}}, {{"type", 3}, {"level", std::max(1, level - 2)}}};
        report["antiscout"] = ToUtf8(Node(target.object->if_contains("castleState"))) == "smoke";
    }
    report["targetType"] = target.kind;
    report["battleAt"] = PlaceToJson(place);
    report["attacker"] = NamesOf(server.world.user);
    report["defender"] = std::move(defender);
    DeliverReport(server, "scout", std::move(report));
}

void ReportScouted(Server &server, const json::object &scout) {
    DeliverReport(server, "scout",
                  {{"targetType", "Player"},
                   {"battleAt", PlaceToJson(Home(server))},
                   {"attacker", NamesOf(scout)},
                   {"defender", NamesOf(server.world.user)}});
}

} // namespace practice
