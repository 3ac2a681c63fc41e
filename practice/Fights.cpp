#include "practice/Fights.h"
#include "city/BuildingsTypes.h"
#include "practice/Armies.h"
#include "practice/Battlefield.h"
#include "practice/Belongings.h"
#include "practice/Commanders.h"
#include "practice/Construction.h"
#include "practice/FightReports.h"
#include "practice/Jobs.h"
#include "practice/Quests.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include "state/Kingdoms.h"

namespace practice {

using namespace ConvertJson;

namespace {

int Number(const json::object &object, const char *key) { return ToInt32(Node(object.if_contains(key))); }
std::string Text(const json::object &object, const char *key) { return ToUtf8(Node(object.if_contains(key))); }

bool Is(const Target &target, std::string_view kind) { return target.kind && target.kind == kind; }

TroopsData Without(TroopsData troops, const TroopsData &gone) {
    for (const auto &[tier, type, count] : gone.troops) troops.AddTroop(tier, type, -count);
    return troops;
}

// By how much the player's bonuses raise a value of the own troops, or lower it for enemies.
double FactorOf(const Server &server, const Fighter &fighter, SentBonuses::Type raise,
                SentBonuses::Type lower = SentBonuses::None) {
    if (IsPlayer(server, fighter)) return 1 + BonusOf(server, raise, Number(fighter.commander, "id")) / 100;
    const int alliance = Number(server.world.user, "allianceId");
    const bool isAlly = alliance && Number(fighter.player, "allianceId") == alliance;
    return isAlly ? 1 : 1 / (1 + BonusOf(server, lower, 0) / 100);
}

// Calculated like the client's rating before a fight, but with the player's bonuses.
double StrengthOf(const Server &server, const Fighters &side) {
    double sum = 1;
    for (const json::value &entry : Node(server.world.configuration.if_contains("troops")).Elements()) {
        const Node troop(entry);
        const std::uint32_t tier = ToUInt32(troop["tier"]);
        for (const Fighter &fighter : side) {
            const auto value = [&](const char *name, SentBonuses::Type raise, SentBonuses::Type lower) {
                return ToDouble(troop[name]) * FactorOf(server, fighter, raise, lower);
            };
            using enum SentBonuses::Type;
            sum +=
                (value("attack", TroopAttack, TroopAttackDebuff) + value("defense", TroopDefense, TroopDefenseDebuff))
                * value("health", TroopHealth, TroopHealthDebuff) / 2 * tier * tier
                * fighter.sent.Count(tier, ToUInt32(troop["type"]));
        }
    }
    return sum;
}

// ---- What stands on the map

Node DefinitionOf(const Server &server, const Target &target) {
    const Node definitions = server.world.configuration.if_contains(Is(target, "Fort") ? "newForts" : "newMonsters");
    return definitions[Is(target, "Fort") ? Text(*target.object, "type") : "1"]["levels"]
                      [Text(*target.object, "level")];
}

json::object OwnerOf(const Target &target) {
    const json::object &object = *target.object;
    if (Is(target, "Player")) return object;
    if (!Is(target, "Gathering")) return {{"type", Number(object, "type")}, {"level", Number(object, "level")}};
    return {{"id", object.at("userId")},
            {"name", object.at("userName")},
            {"allianceAcronym", Text(object, "userAllianceAcronym")}};
}

// Holds the target's troops, created at the first visit.
json::object &CampOf(const Server &server, const Target &target) {
    if (target.object->contains("troops")) return *target.object;
    TroopsData troops;
    if (Is(target, "Player")) {
        const int level = std::max(1, Number(*target.object, "level"));
        troops.AddTroop(1, 1, level * 140);
        troops.AddTroop(1, 2, level * 95);
        if (level > 8) troops.AddTroop(2, 3, level * 40);
        if (level > 14) troops.AddTroop(3, 1, (level - 14) * 100);
    } else if (Is(target, "Gathering")) {
        troops.AddTroop(1, 1, 600);
        troops.AddTroop(1, 3, 250);
    } else if (Is(target, "Wonder")) {
        const bool isSmall = IsBattlefieldKingdom(Game::m_Kingdoms.GetRealKingdomId(target.place));
        if (Number(*target.object, "kingId")) { // else nobody is there
            troops.AddTroop(2, 1, isSmall ? 600 : 3500);
            troops.AddTroop(2, 2, isSmall ? 400 : 2500);
        }
    } else if (Is(target, "Fort")) { // as many as the recommended troops
        const Node advice = DefinitionOf(server, target)["recommendedTroops"];
        for (std::uint32_t type = 1; type <= 4; ++type)
            troops.AddTroop(ToUInt32(advice["tier"]), type, ToInt32(advice["amount"]) / 4);
    } else {
        troops.UpdateFromJson(DefinitionOf(server, target)["troops"]);
    }
    (*target.object)["troops"] = troops.ToJson();
    return *target.object;
}

// False for protected wonders and for allies; the target may have joined the alliance since the army left.
bool IsOpen(const Target &target, const json::object &attacker) {
    const int alliance = Number(attacker, "allianceId");
    const bool isAlly =
        alliance && alliance == Number(*target.object, Is(target, "Gathering") ? "userAllianceId" : "allianceId");
    return !isAlly && Text(*target.object, "status") != "protected";
}

// ---- What a fight changes

bool IsOnBattlefield(GridPosition place) { return IsBattlefieldKingdom(Game::m_Kingdoms.GetRealKingdomId(place)); }

// Half of the losses, or all on the alliances' battlefield, are only wounded, as far as there are beds for them.
void ShareLosses(Server &server, GridPosition place, Fighters &side, double part) {
    const double saved = IsOnBattlefield(place) ? 1 : 0.5;
    for (Fighter &fighter : side) {
        const TroopsData lost = PartOf(fighter.sent, part);
        const double count = std::max(1, lost.totalTroopsCount),
                     beds = IsPlayer(server, fighter) ? FreeBeds(server) : count;
        fighter.injured = PartOf(lost, std::min(saved, beds / count));
        fighter.killed = Without(lost, fighter.injured);
        if (IsPlayer(server, fighter)) fighter.imprisoned = Imprison(server, fighter.killed);
    }
}

void ShareKills(const Server &server, Fighters &side, const Fighters &enemies, int bonus) {
    for (Fighter &fighter : side) {
        const double part = 1. * fighter.sent.totalTroopsCount / std::max(1, Sum(side, &Fighter::sent));
        fighter.kills = static_cast<int>(part * Sum(enemies, &Fighter::killed));
        fighter.wounds = static_cast<int>(part * Sum(enemies, &Fighter::injured));
        fighter.experience =
            static_cast<int>((fighter.kills / 4 + bonus) * FactorOf(server, fighter, SentBonuses::CommanderXp));
    }
}

void TakeResource(Server &server, const Target &from, const std::string &resource, std::int64_t amount) {
    if (from.place == Home(server)) return AddResource(server, resource, -amount);
    if (!Is(from, "Player")) return; // a gathering is removed after the fight
    StoresOf(server, from);          // creates the target's "stores"
    json::value &left = (*from.object)["stores"].as_object()[resource];
    left = ToInt64(left) - amount;
}

// Victors share the loot by how much they can carry.
void Plunder(Server &server, const Target &target, Fighters &victors) {
    const json::object stores = StoresOf(server, target);
    double there = 1, load = 0;
    std::vector<double> loads;
    for (const Fighter &victor : victors)
        load += loads.emplace_back(LoadOf(server, json::value(victor.Left().ToJson()), Number(victor.commander, "id")));
    for (const auto &store : stores) there += ToDouble(store.value());
    for (std::size_t i = 0; i < victors.size(); ++i)
        for (const auto &[resource, amount] : stores)
            if (const auto taken = static_cast<std::int64_t>(ToDouble(amount) * loads[i] / std::max(there, load))) {
                victors[i].resources[resource] = taken;
                TakeResource(server, target, resource, taken);
                if (!IsPlayer(server, victors[i]))
                    TakeResource(server, TargetAt(server, victors[i].city), resource, -taken);
            }
    if (Is(target, "Fort") || Is(target, "Monster"))
        for (Fighter &victor : victors)
            for (const json::value &item : DefinitionOf(server, target)["rewards"].Elements())
                victor.items[ToUtf8(item)] = 1;
}

void ApplyResult(Server &server, const Target &target, const Fighter &fighter, const char *side, bool isWon) {
    TroopsData there;
    there.UpdateFromJson(fighter.camp->at("troops"));
    (*fighter.camp)["troops"] = Without(Without(std::move(there), fighter.killed), fighter.injured).ToJson();
    const std::int64_t power = PowerOf(server, fighter.killed);
    if (!IsPlayer(server, fighter)) {
        json::object &city = *fighter.camp;
        if (!city.contains("power")) return; // not a city
        city["power"] = std::max<std::int64_t>(0, ToInt64(city["power"]) - power);
        city["kills"] = ToInt64(city["kills"]) + fighter.kills;
        return server.Push("onRefreshTile", {{"castle", city}});
    }
    AddPower(server, -power);
    AddWounded(server, fighter.injured);
    AddExperience(server, Number(fighter.commander, "id"), fighter.experience);
    json::object &counters = server.world.player["counters"].as_object();
    json::value &count = counters[Is(target, "Monster") ? "monstersKilled" : "troopsKilled"];
    count = ToInt64(count) + (Is(target, "Monster") ? isWon : fighter.kills);
    server.Push("onRefreshCounters", counters);
    server.Push("onFinishAttack", {{"winner", isWon ? "attacker" : "defender"},
                                   {side,
                                    {{"id", server.world.user["id"]},
                                     {"troopsLostAmount", fighter.killed.totalTroopsCount},
                                     {"powerLost", power}}}});
}

// The city's defender, chosen as in the client: the appointed commander, otherwise the strongest at home.
int Defender(const Server &server) {
    const int appointed = ToInt32(Node(server.world.player.if_contains("commanderRoles"))["2"]);
    if (IsHome(server, appointed)) return appointed;
    std::tuple<int, int, int> strongest; // by level and experience
    for (const Node commander : Node(server.world.player.if_contains("commanders")).Elements())
        if (const int id = ToInt32(commander["id"]); IsHome(server, id))
            strongest = std::max(strongest, std::tuple(ToInt32(commander["level"]), ToInt32(commander["xp"]), id));
    return std::get<2>(strongest);
}

// Hands a beaten wonder to the victor. Gatherers, forts and monsters are removed: a gathering leaves its resource, and
// a new monster appears elsewhere after a minute. Cities burn.
void RemoveDefeated(Server &server, const Target &target, const Fighter &victor) {
    json::object &object = *target.object;
    const int level = Number(object, "level");
    if (Is(target, "Player")) SetOnFire(server, target.place);
    if (Is(target, "Wonder")) TakeBuilding(server, target.place, victor.player);
    if (Is(target, "Gathering")) {
        json::object resource = PlaceToJson(target.place);
        resource["type"] = object["resourceType"];
        resource["level"] = object["resourceLevel"];
        const json::object gathered = StoresOf(server, target);
        resource["quantity"] = Number(object, "amountLeft") - ToInt32(gathered.begin()->value());
        RemoveObject(server, "gatherings", target.place);
        AddObject(server, "resource", resource);
    }
    if (Is(target, "Fort")) {
        ClearTile(server, "forts", target.place);
        CountAction(server, {"destroy", "monsterFort", 1, level});
    }
    if (!Is(target, "Monster")) return;
    json::value &highest = server.world.player["killedMonsterLevelByType"].as_object()["1"];
    int next = level + (level > ToInt32(highest)); // stronger after a new record
    if (!Node(server.world.configuration["newMonsters"])["1"]["levels"][std::to_string(next)]) next = level;
    highest = std::max(ToInt32(highest), level);
    server.Push("onRefreshKilledMonster", {{"level", highest}});
    CountAction(server, {"destroy", "monster", 1, level});
    const bool isBeginners = object.contains("onboarding");
    ClearTile(server, "monsters", target.place);
    if (isBeginners) return;
    const int place = KingdomsHandler::GetGridPositionAsInt(target.place);
    server.Schedule("monster " + std::to_string(place), 60, [&server, next] {
        json::object monster = FindFreeTile(server, 12);
        monster["type"] = 1, monster["level"] = next;
        AddObject(server, "monster", monster);
    });
}

} // namespace

TroopsData PartOf(const TroopsData &troops, double part) {
    TroopsData some;
    for (const auto &[tier, type, count] : troops.troops)
        if (const int taken = static_cast<int>(count * part)) some.AddTroop(tier, type, taken);
    return some;
}

int Sum(const Fighters &side, TroopsData Fighter::*troops) {
    int sum = 0;
    for (const Fighter &fighter : side) sum += (fighter.*troops).totalTroopsCount;
    return sum;
}

bool IsPlayer(const Server &server, const Fighter &fighter) {
    return Number(fighter.player, "id") == Number(server.world.user, "id");
}

TroopsData Fighter::Left() const { return Without(Without(sent, killed), injured); }

Fighter FighterOf(const Server &server, json::object player, GridPosition city, json::object &camp, int commander) {
    Fighter fighter{std::move(player), city, &camp, {}};
    fighter.sent.UpdateFromJson(camp.at("troops"));
    if (IsPlayer(server, fighter))
        fighter.commander = CommanderOf(server, commander).Members();
    else if (commander)
        fighter.commander = CommanderSummary(server, commander);
    return fighter;
}

Target TargetAt(Server &server, GridPosition place) {
    if (place == Home(server)) return {"Player", &server.world.user, place};
    for (const auto &[list, kind] : {std::pair("castles", "Player"),
                                     {"wonders", "Wonder"},
                                     {"gatherings", "Gathering"},
                                     {"forts", "Fort"},
                                     {"monsters", "Monster"}})
        if (json::value *object = ObjectAt(server, list, place)) return {kind, &object->as_object(), place};
    return {};
}

Fighters DefendersOf(Server &server, const Target &target) {
    if (target.place == Home(server)) {
        Fighters own{FighterOf(server, server.world.user, target.place,
                               server.world.events["onRefreshTroops"].as_object(), Defender(server))};
        for (json::value &guest : server.world.player["reinforcementsReceived"].as_array())
            own.push_back(FighterOf(server, guest.at("player").as_object(), target.place, guest.as_object()));
        return own;
    }
    Fighter owner = FighterOf(server, OwnerOf(target), target.place, CampOf(server, target));
    if (Is(target, "Player")) {
        const int level = std::max(1, Number(*target.object, "level"));
        owner.commander = {
            {"id", 1 + level % 4}, {"level", level}, {"rank", level / 10}, {"talents", {{"1", 1 + level / 8}}}};
    }
    return {std::move(owner)};
}

json::object StoresOf(Server &server, const Target &target) {
    const json::object &object = *target.object;
    json::object stores;
    if (target.place == Home(server)) { // the storehouse protects a part
        const Node safe = HighestLevel(server, BuildingsTypes::STOREHOUSE)["capacity"];
        for (const char *resource : {"1", "2", "3", "4"})
            stores[resource] = std::max<std::int64_t>(0, AmountOf(server, resource) - ToInt64(safe[resource]));
    } else if (Is(target, "Player")) {
        json::value &known = (*target.object)["stores"];
        const int level = Number(object, "level");
        if (!known.is_object())
            known = {{"4", level * 5200}, {"2", level * 4100}, {"1", level * 1900}, {"3", level * 900}};
        stores = known.as_object();
    } else if (Is(target, "Gathering")) {
        const double seconds = static_cast<double>(SecondsSince1970() - ToInt64(Node(object.if_contains("startedAt"))));
        stores[ToUtf8(object.at("resourceType"))] =
            std::min(Number(object, "totalAmount"),
                     static_cast<int>(seconds * ToDouble(Node(object.if_contains("gatheringSpeed")))));
    }
    return stores;
}

void Fight(Server &server, const char *report, Fighters &attackers, GridPosition place) {
    const Target target = TargetAt(server, place);
    if (!target.kind) return;
    if (!IsOpen(target, attackers.front().player))
        return ReportFight(server, report, target, "none", attackers, {{OwnerOf(target), place, nullptr, {}}});
    Fighters defenders = DefendersOf(server, target);
    const double attack = StrengthOf(server, attackers), defence = StrengthOf(server, defenders);
    const bool isWon = attack > defence * 0.75; // below that, the client warns of a hard fight
    const double lossRate = std::min(0.3, 0.05 * (isWon ? defence / attack : attack / defence));
    ShareLosses(server, place, attackers, isWon ? lossRate : 0.4);
    ShareLosses(server, place, defenders, isWon ? 0.7 : lossRate);
    const int bonus = 40 * Number(*target.object, "level");
    ShareKills(server, attackers, defenders, isWon ? bonus : 0);
    ShareKills(server, defenders, attackers, isWon ? 0 : bonus);
    if (IsOnBattlefield(place)) RewardWounds(server, attackers, defenders);
    if (isWon) Plunder(server, target, attackers);
    ReportFight(server, report, target, isWon ? "attacker" : "defender", attackers, defenders);
    for (const Fighter &attacker : attackers) ApplyResult(server, target, attacker, "attacker", isWon);
    for (const Fighter &defender : defenders) ApplyResult(server, target, defender, "defender", isWon);
    if (isWon) RemoveDefeated(server, target, attackers.front());
}

} // namespace practice
