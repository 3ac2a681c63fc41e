#include "practice/FightReports.h"
#include "practice/Armies.h"
#include "practice/Battlefield.h"
#include "practice/Belongings.h"
#include "practice/Mailbox.h"
#include "practice/Server.h"
#include "research/Troop.h"
#include "state/Kingdoms.h"

namespace practice {

using namespace ConvertJson;

namespace {

// As the client rates them before a fight.
double StrengthOf(const Server &server, Node troops) {
    double sum = 0;
    for (const json::value &troop : Node(server.world.configuration.if_contains("troops")).Elements()) {
        const Node json(troop);
        const double tier = ToDouble(json["tier"]),
                     count = ToDouble(troops[ToUtf8(json["tier"])][ToUtf8(json["type"])]);
        sum += (ToDouble(json["attack"]) + ToDouble(json["defense"])) * tier * tier * count * ToDouble(json["health"]);
    }
    return sum / 2;
}

int Sum(const Fighters &fighters, TroopsData Fighter::*troops) {
    int sum = 0;
    for (const Fighter &fighter : fighters) sum += (fighter.*troops).totalTroopsCount;
    return sum;
}

json::array ItemsOf(const Fighter &fighter) {
    json::array items;
    for (const auto &[id, amount] : fighter.items) items.push_back({{"id", id}, {"amount", amount}});
    return items;
}

// What an enemy lost, shared among those who fought it.
json::object MemberOf(const Fighter &fighter, const Fighters &side, const Fighters &enemies) {
    const double part = 1. * fighter.sent.totalTroopsCount / std::max(1, Sum(side, &Fighter::sent));
    return {{"player", fighter.player},
            {"troopsCount", fighter.sent.totalTroopsCount},
            {"troopsLostAmount", fighter.killed.totalTroopsCount + fighter.injured.totalTroopsCount},
            {"troopsKilledBy", std::lround(part * Sum(enemies, &Fighter::killed))},
            {"troopsInjuredBy", std::lround(part * Sum(enemies, &Fighter::injured))},
            {"troops", fighter.sent.ToJson()},
            {"troopsKilled", fighter.killed.ToJson()},
            {"troopsInjured", fighter.injured.ToJson()},
            {"troopsRemaining", fighter.Left().ToJson()},
            {"loot", {{"items", ItemsOf(fighter)}}}};
}

json::object SideOf(const Server &server, const Fighters &side, const Fighters &enemies) {
    if (side.empty()) return {};
    json::object army = side.front().player;
    army["location"] = PlaceAs(side.front().city);
    std::int64_t power = 0;
    json::array members;
    for (const Fighter &fighter : side) {
        power += PowerOf(server, fighter.killed);
        members.push_back(MemberOf(fighter, side, enemies));
    }
    army["powerLost"] = power;
    army["initialTroopsAmount"] = Sum(side, &Fighter::sent);
    const int killed = Sum(side, &Fighter::killed), injured = Sum(side, &Fighter::injured);
    army["troopsLostAmount"] = killed + injured;
    army["troopsKilledAmount"] = killed;
    army["troopsInjuredAmount"] = injured;
    army["members"] = std::move(members);
    if (json::object commander = side.front().commander; !commander.empty()) {
        const int level = ToInt32(Node(commander.if_contains("level")));
        commander["xpEarned"] = Sum(enemies, &Fighter::killed) / 4 + level;
        army["commander"] = std::move(commander);
        army["bonuses"] = {{"13", 0.01 * level}, {"14", 0.08}, {"15", 0.005 * level}, {"19", 0.1}, {"24", 0.06}};
    }
    return army;
}

json::object NamesOf(const json::object &player) {
    json::object names;
    for (const char *key : {"id", "name", "allianceAcronym", "side"})
        if (const json::value *value = player.if_contains(key)) names[key] = *value;
    return names;
}

json::object Counted(const TroopsData &troops) {
    return {{"count", {{"total", troops.totalTroopsCount}}}, {"details", {{"total", {{"tiers", troops.ToJson()}}}}}};
}

} // namespace

void Fighter::Lose(double part) {
    for (const auto &[tier, type, count] : sent.troops) {
        const int lost = static_cast<int>(count * part), wounded = lost / 2;
        if (lost > wounded) killed.AddTroop(tier, type, lost - wounded);
        if (wounded > 0) injured.AddTroop(tier, type, wounded);
    }
}

TroopsData Fighter::Left() const {
    TroopsData left;
    for (const auto &[tier, type, count] : sent.troops)
        left.AddTroop(tier, type, count - killed.Count(tier, type) - injured.Count(tier, type));
    return left;
}

Fighter PlayerAs(Server &server, Node troops, int commander) {
    Fighter player{NamesOf(server.world.user), Home(server)};
    player.sent.UpdateFromJson(troops);
    for (const json::value &known : Node(server.world.player.if_contains("commanders")).Elements())
        if (ToInt32(Node(known)["id"]) == commander)
            for (const char *key : {"id", "level", "rank", "talents"})
                if (const Node value = Node(known)[key]) player.commander[key] = *value;
    return player;
}

Fighter CastleAs(Node castle, QPoint place) {
    Fighter owner{castle.IsObject() ? NamesOf(castle->as_object()) : json::object(), place};
    const int level = std::max(1, ToInt32(castle["level"]));
    owner.sent.AddTroop(1, 1, level * 140);
    owner.sent.AddTroop(1, 2, level * 95);
    if (level > 8) owner.sent.AddTroop(2, 3, level * 40);
    if (level > 14) owner.sent.AddTroop(3, 1, (level - 14) * 100);
    owner.commander = {
        {"id", 1 + level % 4}, {"level", level}, {"rank", level / 10}, {"talents", {{"1", 1 + level / 8}}}};
    return owner;
}

bool Fight(const Server &server, Fighters &attackers, Fighters &defenders) {
    const auto strength = [&server](const Fighters &side) {
        double sum = 1;
        for (const Fighter &fighter : side) sum += StrengthOf(server, json::value(fighter.sent.ToJson()));
        return sum;
    };
    const double attack = strength(attackers), defence = strength(defenders);
    const bool isWon = attack > defence * 0.75;
    const double part = std::min(0.3, 0.05 * (isWon ? defence / attack : attack / defence));
    for (Fighter &fighter : attackers) fighter.Lose(isWon ? part : 0.4);
    for (Fighter &fighter : defenders) fighter.Lose(isWon ? 0.7 : part);
    return isWon;
}

void Suffer(Server &server, const Fighter &player, const char *side, bool isWon) {
    const std::int64_t power = PowerOf(server, player.killed);
    AddPower(server, -power);
    AddWounded(server, player.injured);
    TellRefresh(server, "onFinishAttack",
                {{"winner", isWon ? "attacker" : "defender"},
                 {side,
                  {{"id", server.world.user["id"]},
                   {"troopsLostAmount", player.killed.totalTroopsCount},
                   {"powerLost", power}}}});
}

std::optional<Defence> DefenceAt(Server &server, QPoint place) {
    if (const json::value *castle = ObjectAt(server, "castles", place))
        return Defence{"Player", CastleAs(*castle, place)};
    if (const json::value *wonder = ObjectAt(server, "wonders", place)) {
        Fighter garrison{{{"type", *Node(*wonder)["type"]}}, place};
        const bool isSmall = IsBattlefieldKingdom(Game::m_Kingdoms.GetRealKingdomId(place));
        garrison.sent.AddTroop(2, 1, isSmall ? 600 : 3500);
        garrison.sent.AddTroop(2, 2, isSmall ? 400 : 2500);
        return Defence{"Wonder", std::move(garrison)};
    }
    if (const json::value *gathering = ObjectAt(server, "gatherings", place)) {
        Fighter gatherers{{{"id", *Node(*gathering)["userId"]}, {"name", *Node(*gathering)["userName"]}}, place};
        gatherers.sent.AddTroop(1, 1, 600);
        gatherers.sent.AddTroop(1, 3, 250);
        return Defence{"Gathering", std::move(gatherers)};
    }
    return {};
}

void ReportBattle(Server &server, const char *type, const char *target, QPoint place, const char *winner,
                  const Fighters &attackers, const Fighters &defenders, const json::object &resources) {
    json::object attacker = SideOf(server, attackers, defenders), defender = SideOf(server, defenders, attackers);
    attacker["resourcesGained"] = resources;
    defender["resourcesLost"] = resources;
    DeliverReport(server, type,
                  {{"targetType", target},
                   {"battleAt", PlaceAs(place)},
                   {"winner", winner},
                   {"attacker", std::move(attacker)},
                   {"defender", std::move(defender)}});
}

void ReportFort(Server &server, QPoint place, Node fort, bool isWon, const Fighters &attackers) {
    DeliverReport(server, "rally",
                  {{"targetType", "Fort"},
                   {"battleAt", PlaceAs(place)},
                   {"winner", isWon ? "attacker" : "defender"},
                   {"attacker", SideOf(server, attackers, {})},
                   {"defender", {{"type", *fort["ownType"]}, {"level", *fort["level"]}}}});
}

void ReportMonster(Server &server, QPoint place, int level, bool isWon, const Fighter &attacker) {
    const QPointF shown = Game::m_Kingdoms.GetKingdomDisplayGridPosition(place);
    json::object report{{"result", isWon ? "victory" : "defeat"},
                        {"location", {{"x", shown.x()}, {"y", shown.y()}}},
                        {"monster", {{"level", level}, {"type", 1}}},
                        {"powerLost", PowerOf(server, attacker.killed)},
                        {"troopSent", attacker.sent.totalTroopsCount},
                        {"troopsRemaining", attacker.Left().totalTroopsCount},
                        {"troopsKilledAmount", attacker.killed.totalTroopsCount},
                        {"troopsInjuredAmount", attacker.injured.totalTroopsCount}};
    if (isWon) {
        report["loot"] = {{"items", ItemsOf(attacker)}};
        report["commander"] = {{"xpEarned", level * 40}};
    }
    DeliverReport(server, "monsterAttack", std::move(report));
}

void ReportScouting(Server &server, QPoint place) {
    const std::optional<Defence> found = DefenceAt(server, place);
    if (!found) return; // they have left
    const auto &[target, owner] = *found;
    json::object defender = owner.player;
    json::object report{{"targetType", target}, {"battleAt", PlaceAs(place)}, {"attacker", NamesOf(server.world.user)}};
    if (const json::value *castle = ObjectAt(server, "castles", place)) {
        const int level = ToInt32(Node(*castle)["level"]);
        defender["resources"] = {{"4", level * 5200}, {"2", level * 4100}, {"1", level * 1900}, {"3", level * 900}};
        defender["commander"] = owner.commander;
        defender["buildings"] = {{{"type", 1}, {"level", level}}, {{"type", 3}, {"level", std::max(1, level - 2)}}};
        report["antiscout"] = Node(*castle)["castleState"] && ToUtf8(Node(*castle)["castleState"]) == "smoke";
    }
    if (target == std::string_view("Wonder"))
        defender["reinforcements"] = {{"count", {{"estimated", owner.sent.totalTroopsCount}}},
                                      {"details", {{"estimated", owner.sent.ToJson()}}}};
    else
        defender["troops"] = Counted(owner.sent);
    report["defender"] = std::move(defender);
    DeliverReport(server, "scout", std::move(report));
}

void ReportScouted(Server &server, const json::object &scout) {
    DeliverReport(server, "scout",
                  {{"targetType", "Player"},
                   {"battleAt", PlaceAs(Home(server))},
                   {"attacker", NamesOf(scout)},
                   {"defender", NamesOf(server.world.user)}});
}

} // namespace practice
