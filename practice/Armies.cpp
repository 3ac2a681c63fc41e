#include "practice/Armies.h"
#include "city/BuildingsTypes.h"
#include "items/BoosterItems.h"
#include "map/CellSubscriptionManager.h"
#include "marches/MarchWay.h"
#include "practice/AllianceResearch.h"
#include "practice/Battlefield.h"
#include "practice/Belongings.h"
#include "practice/Commanders.h"
#include "practice/Construction.h"
#include "practice/FightReports.h"
#include "practice/Jobs.h"
#include "practice/Land.h"
#include "practice/Mailbox.h"
#include "practice/Quests.h"
#include "practice/Rallies.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"

namespace practice {

using namespace ConvertJson;
using March::Type;

namespace {

constexpr double usualSpeed = 1.1;     // tiles a second
constexpr int lowestLevelToAttack = 5; // castles below this level aren't attacked

Node Configured(const Server &server, const char *table) { return server.world.configuration.if_contains(table); }

void SetCommander(Server &server, int id, const char *status) {
    for (json::value &commander : server.world.player["commanders"].as_array())
        if (ToInt32(Node(commander)["id"]) == id) commander.as_object()["status"] = status;
    if (id) server.Push("onRefreshCommander", {{"id", id}, {"status", status}});
}

// In the list of types, most ways home directly follow the way out.
Type ReturnOf(Type type) {
    if (type == Type::Gather) return Type::Return;
    if (type == Type::Attack || type == Type::RallyJoin) return Type::ReturningAttack;
    return static_cast<Type>(static_cast<int>(type) + 1);
}

bool IsOutbound(const Army &army) {
    using enum Type;
    const auto type = static_cast<Type>(ToInt32(army.march.at("type")));
    return type == Attack || type == Gather || type == Scout || type == Trade || type == AttackMonster
           || type == Reinforce || type == RallyJoin;
}

template<class Map> std::vector<int> KeysOf(const Map &map) {
    std::vector<int> keys;
    for (const auto &[key, value] : map) keys.push_back(key);
    return keys;
}

// Takes as long as the way out, unless the city has moved.
void SendHome(Server &server, Army army, Type type, GridPosition from, int seconds = 0) {
    const Node way(army.march.if_contains("real_time"));
    if (!seconds && way
        && GridPosition{ToInt32(army.march.at("xStart")), ToInt32(army.march.at("yStart"))} == Home(server))
        seconds = ToInt32(way);
    SendArmy(server, type, from, Home(server), seconds, std::move(army));
}

// ---- Gathering

json::object GatheringOnMap(Server &server, const json::object &gathering, Node resource) {
    const json::object &user = server.world.user;
    json::object tile = PlaceToJson(PlaceOf(json::value(gathering)));
    tile["resourceType"] = gathering.at("resource_type");
    tile["resourceLevel"] = *resource["level"];
    tile["userId"] = user.at("id");
    tile["userName"] = user.at("name");
    for (const auto &[key, of] :
         {std::pair("userAllianceId", "allianceId"), {"userAllianceAcronym", "allianceAcronym"}})
        if (const json::value *alliance = user.if_contains(of)) tile[key] = *alliance;
    // Everything at the place, not only the army's share.
    for (const char *key : {"amountLeft", "totalAmount"})
        tile[key] = resource["quantity"] ? *resource["quantity"] : gathering.at("total_amount");
    if (const Node monument = resource["id"]) tile["monumentId"] = *monument;
    tile["gatheringSpeed"] = gathering.at("speed");
    tile["startedAt"] = SecondsSince1970();
    return tile;
}

// A monument rewards each player once.
bool HasGathered(Server &server, const json::value &monument) {
    json::value &gathered = server.world.map["gathered"];
    if (!gathered.is_array()) gathered = json::array();
    return std::ranges::count(gathered.as_array(), monument) > 0;
}

json::object IsMonumentGathered(Server &server, Node body) {
    return Success({{"gathered", HasGathered(server, *body["monumentId"])}});
}

// Only one monument's bonus lasts at a time. The client shows it when it receives the report.
void StartMonumentBoost(Server &server, Node booster) {
    const auto known =
        std::ranges::find(MonumentBoosters, ToInt32(booster["bonusType"]), &std::pair<QString, int>::second);
    if (known == MonumentBoosters.end()) return;
    json::object &boosts = server.world.player["boosts"].as_object();
    for (const auto &[other, type] : MonumentBoosters) boosts.erase(other.toStdString());
    const std::string name = known->first.toStdString();
    const int percent = ToInt32(booster["bonusValue"]);
    boosts[name] = {{"finishAt", ServerTime(ToInt64(booster["seconds"]))}, {"bonus", percent}};
    std::string bonus = name.substr(std::string_view("monument").size()); // "TroopAttack"
    bonus[0] = static_cast<char>(std::tolower(bonus[0]));
    server.FinishJob("monument"); // the one before
    AddBonus(server, bonus, percent);
    server.Schedule("monument", ToDouble(booster["seconds"]),
                    [&server, bonus, percent] { AddBonus(server, bonus, -percent); });
}

void EndGathering(Server &server, int id) {
    const auto known = server.world.gatherings.extract(id);
    if (!known) return;
    json::object gathering = known.mapped().gathering;
    json::object resource = known.mapped().resource;
    Army army = std::move(known.mapped().army);
    server.jobs.erase("gathering " + std::to_string(id));
    const GridPosition place = PlaceOf(json::value(gathering));
    const double seconds = FrameLoop::Now() - known.mapped().began;
    const int amount =
        std::min(ToInt32(gathering["total_amount"]), static_cast<int>(seconds * ToDouble(gathering["speed"])));
    const json::object fromTile{{"resourceType", gathering["resource_type"]},
                                {"resourceLevel", gathering["resourceLevel"]},
                                {"location", DisplayedPlace(place)}};
    server.Push("onFinishGathering", {{"gatheringId", id}});
    if (ToInt32(gathering["resource_type"]) == ResourcesTypes::WAGON) { // yields points for full minutes
        const int points = amount / 60 * 60;
        AddBattlePoints(server, points);
        resource["quantity"] = ToInt32(resource["quantity"]) - points;
    } else if (json::value *quantity = resource.if_contains("quantity")) {
        army.resources[ToUtf8(gathering["resource_type"])] = amount;
        const auto kind = static_cast<std::size_t>(ToInt32(gathering["resource_type"]));
        if (kind < ResourcesTypes::stringId.size())
            CountAction(server, {"gather", ResourcesTypes::stringId[kind], amount});
        *quantity = std::max(ToInt32(*quantity) - amount, 1000);
        army.gathered = {{"fromTile", fromTile}, {"resources", army.resources}};
    } else if (amount == ToInt32(gathering["total_amount"]) && !HasGathered(server, resource["id"])) {
        const Node monument = Configured(server, "resourceTiles")[ToUtf8(gathering["resource_type"])]["1"];
        army.gathered = {{"fromTile", fromTile}, {"booster", *monument["booster"]}};
        server.world.map["gathered"].as_array().push_back(resource["id"]);
    }
    RemoveObject(server, "gatherings", place);
    AddObject(server, "resource", resource);
    SendHome(server, std::move(army), Type::Return, place);
}

// False if the resource is gone, or the army can't carry enough.
bool Gather(Server &server, Army &army, GridPosition place) {
    const json::value *found = ObjectAt(server, "resources", place);
    if (!found) return false;
    const json::object resource = found->as_object();
    const int type = ToInt32(resource.at("type")), id = ++server.world.marches;
    const int needed = ToInt32(Configured(server, "resourceTiles")[std::to_string(type)]["1"]["neededLoad"]);
    const double load = LoadOf(server, army.march["troops"], ToInt32(army.march["commanderId"]));
    const int total =
        needed ? needed : static_cast<int>(std::min(load, ToDouble(Node(resource.if_contains("quantity")))));
    if (total < 1 || load < needed) return false; // a monument needs its full load
    const double bonus = BonusOf(server, SentBonuses::Gathering, ToInt32(army.march["commanderId"])),
                 usual = total / (needed ? 60. : 300.), // takes 5 minutes at most, not hours
        speed = std::max(1., usual * (100 + bonus) / 100);
    const json::object gathering =
        MakeGathering(server, id, army, place, resource.at("type"), resource.at("level"), total, speed);
    server.Push("onStartGathering", gathering);
    RemoveObject(server, "resources", place);
    AddObject(server, "gathering", GatheringOnMap(server, gathering, json::value(resource)));
    server.world.gatherings[id] = {std::move(gathering), resource, std::move(army), FrameLoop::Now()};
    server.Schedule("gathering " + std::to_string(id), ToInt32(gathering.at("time_left")),
                    [&server, id] { EndGathering(server, id); });
    return true;
}

// ---- Troops with allies

json::object ReinforcementAt(Server &server, GridPosition place, Node troops, int commander) {
    json::object record{{"coordinates", DisplayedPlace(place)},
                        {"troops", *troops},
                        {"troopsCount", SizeOf(troops)},
                        {"commander", CommanderSummary(server, commander)}};
    if (const json::value *castle = ObjectAt(server, "castles", place)) record["player"] = *castle;
    if (const json::value *wonder = ObjectAt(server, "wonders", place))
        record["wonder"] = {{"id", KingdomsHandler::GetGridPositionAsInt(place)}, {"type", *Node(*wonder)["type"]}};
    return record;
}

void Station(Server &server, const Army &army, GridPosition place) {
    json::object record =
        ReinforcementAt(server, place, army.march.at("troops"), ToInt32(Node(army.march.if_contains("commanderId"))));
    server.Push("onUpdateReinforcementsSent", ToText(json::array{record}));
    record["place"] = PlaceToJson(place); // server-internal
    server.world.player["reinforcementsSent"].as_array().push_back(std::move(record));
}

void Recall(Server &server, json::array::iterator group) {
    json::object released = group->as_object();
    server.world.player["reinforcementsSent"].as_array().erase(group);
    released["released"] = true;
    server.Push("onUpdateReinforcementsSent", ToText(json::array{released}));
    if (const json::value *wonder = released.if_contains("wonder")) {
        json::object known = released;
        known["player"] = server.world.user;
        server.Push("onUpdateWonderReinforcements", {{"wonder", *wonder}, {"players", json::array{known}}});
    }
    Army army;
    army.march["troops"] = released["troops"];
    army.march["commanderId"] = *Node(released["commander"])["id"];
    SendHome(server, std::move(army), Type::ReturningReinforce, PlaceOf(released["place"]));
}

json::object RecallReinforcements(Server &server, Node body) {
    json::array &sent = server.world.player["reinforcementsSent"].as_array();
    for (auto it = sent.begin(); it != sent.end(); ++it) {
        const Node record(*it);
        if (body["wonderId"] ? ToInt32(record["wonder"]["id"]) != ToInt32(body["wonderId"])
                             : record["wonder"] || ToInt32(record["player"]["id"]) != ToInt32(body["playerId"]))
            continue;
        Recall(server, it);
        return Success();
    }
    return Failure("You don't have these troops.");
}

json::object EmbassyAt(Server &server, GridPosition place) {
    if (const json::value *wonder = ObjectAt(server, "wonders", place)) {
        json::array troops;
        for (const json::value &sent : server.world.player["reinforcementsSent"].as_array())
            if (PlaceOf(Node(sent)["place"]) == place) {
                troops.push_back(sent);
                troops.back().as_object()["player"] = server.world.user;
            }
        int count = 0;
        for (const json::value &group : troops) count += ToInt32(Node(group)["troopsCount"]);
        return {{"level", 10},
                {"troopCapacity", 100000},
                {"totalReinforcements", {{"received", count}, {"sent", 0}}},
                {"targetOwner", *Node(*wonder)["kingId"]},
                {"targetDefender", *Node(*wonder)["kingId"]},
                {"targetDefenderSide", 1},
                {"reinforcementsReceived", std::move(troops)},
                {"incomingMarches", json::array()}};
    }
    const json::value *castle = ObjectAt(server, "castles", place);
    const int level = castle ? ToInt32(Node(*castle)["level"]) - 4 : 0; // small cities have no embassy yet
    if (level < 1) return {{"level", 0}};
    return {{"level", level},
            {"troopCapacity", level * 1500},
            {"totalReinforcements", {{"received", level * 400}, {"sent", 0}}}};
}

json::object GetTargetEmbassy(Server &server, Node body) { return Success(EmbassyAt(server, PlaceOf(body))); }

// Pushes the reinforcements and the embassy's state. Troops that have left are included a last time, then removed.
void PushReinforcements(Server &server, const char *event) {
    json::array &guests = server.world.player["reinforcementsReceived"].as_array();
    server.Push("onUpdateReinforcementsReceived", ToText(guests));
    int count = 0;
    for (auto it = guests.begin(); it != guests.end();) {
        const Node guest(*it);
        count += ToInt32(guest["troopsCount"]);
        it = guest["released"] ? guests.erase(it) : it + 1;
    }
    json::object &embassy = server.world.player["embassy"].as_object();
    embassy["level"] = LevelOfBuilding(server, BuildingsTypes::EMBASSY);
    embassy["totalReinforcements"] = {{"received", count}, {"sent", 0}};
    server.Push(event, embassy);
}

// Sends a member's reinforcements home; 0 for all.
json::object Release(Server &server, int member) {
    int released = 0;
    for (json::value &guest : server.world.player["reinforcementsReceived"].as_array())
        if (!member || ToInt32(Node(guest)["player"]["id"]) == member) {
            guest.as_object()["released"] = ++released > 0;
            ShowOnMap(server, MakeMarch(server, Type::ReturningReinforce, guest.at("player"), Home(server),
                                        PlaceOfDisplayed(guest.at("coordinates"))));
        }
    if (!released) return member ? Failure("You don't have these troops.") : Success();
    PushReinforcements(server, "onReinforcementsReleased");
    return Success();
}

// Wonders hold only the player's troops here.
json::object ReleaseReinforcements(Server &server, Node body) {
    if (!body["wonderId"]) return Release(server, 0);
    RecallReinforcements(server, body);
    return Success();
}
json::object ReleaseMember(Server &server, Node body) {
    return body["wonderId"] ? RecallReinforcements(server, body) : Release(server, ToInt32(body["fromUserId"]));
}

// ---- The player's marches

double TradeTax(const Server &server) { // in percent
    const Node marketplace = HighestLevel(server, BuildingsTypes::MARKETPLACE);
    return ToDouble(marketplace["totalTax"]) + ToDouble(marketplace["kingTax"]);
}

std::int64_t StaminaForMonster(const Server &server) {
    return ToInt64(Configured(server, "newMonsters")["1"]["staminaCost"]);
}

// For an army that arrives after another one has beaten the monster.
void ReturnStamina(Server &server) {
    AddStamina(server, StaminaForMonster(server));
    DeliverReport(server, "staminaRefund", {{"reason", "monsterKilled"}, {"amount", StaminaForMonster(server)}});
}

void Arrive(Server &server, int id) {
    auto known = server.world.armies.extract(id);
    if (!known) return;
    Army army = std::move(known.mapped());
    const auto type = static_cast<Type>(ToInt32(army.march["type"]));
    const GridPosition place{ToInt32(army.march["xFinish"]), ToInt32(army.march["yFinish"])};
    const int commander = ToInt32(Node(army.march.if_contains("commanderId")));
    server.Push("onRefreshMarch", {{"id", id}, {"type", static_cast<int>(type)}, {"time_left", 0}});
    switch (type) {
    case Type::Attack:
        if (Gather(server, army, place)) return; // a wagon on the battlefield
        [[fallthrough]];
    case Type::AttackMonster: {
        if (type == Type::AttackMonster && !TargetAt(server, place).kind) ReturnStamina(server);
        Fighters own{FighterOf(server, server.world.user, Home(server), army.march, commander)};
        Fight(server, "attack", own, place);
        army.items = own[0].items;
        army.resources = own[0].resources;
        break;
    }
    case Type::Gather:
        if (Gather(server, army, place) || GatherAtCenter(server, army, place)) return;
        army.gathered = {{"fromTile", json::object{{"location", DisplayedPlace(place)}}}}; // somebody was faster
        break;
    case Type::Reinforce:
        if (const json::value *castle = ObjectAt(server, "castles", place);
            castle && ToInt32(Node(*castle)["allianceId"]) != ToInt32(server.world.user["allianceId"]))
            break; // not an ally any more
        return Station(server, army, place);
    case Type::RallyJoin:
        return ArriveAtRally(server, place);
    case Type::Trade: {
        const json::value *castle = ObjectAt(server, "castles", place);
        if (!castle) break; // the ally has moved away: everything comes back
        for (auto &resource : army.resources)
            resource.value() = std::llround(ToDouble(resource.value()) * (100 - TradeTax(server)) / 100);
        DeliverInGroup(server, "Trade",
                       {{"sender", server.world.user}, {"receiver", *castle}, {"resources", army.resources}});
        army.resources.clear();
        break;
    }
    case Type::Scout:
        ReportScouting(server, place);
        break;
    default: // home again
        for (const auto &item : army.items) AddItems(server, item.key(), ToInt32(item.value()));
        for (const auto &resource : army.resources) AddResource(server, resource.key(), ToInt64(resource.value()));
        StartMonumentBoost(server, Node(army.gathered.if_contains("booster")));
        if (!army.gathered.empty()) DeliverInGroup(server, "Gather", army.gathered);
        return ReturnTroops(server, Node(army.march.if_contains("troops")), commander);
    }
    SendHome(server, std::move(army), ReturnOf(type), place);
}

// Accepts the client's time if bonuses can explain it: up to four times the speed.
int SecondsFor(Server &server, Node body, GridPosition to) {
    double slowest = 0;
    for (const json::value &troop : Configured(server, "troops").Elements()) {
        const Node json(troop);
        if (ToInt32(body["troops"][ToUtf8(json["tier"])][ToUtf8(json["type"])]) < 1) continue;
        const double speed = ToDouble(json["realSpeed"]);
        if (slowest == 0 || speed < slowest) slowest = speed;
    }
    const double requested = ToDouble(body["marchTime"]);
    if (slowest == 0) slowest = requested ? usualSpeed : 2 + BonusOf(server, SentBonuses::MarchSpeed, 0) / 50; // scouts
    const double seconds = March::Way(Home(server), to).Seconds(slowest);
    return std::max(
        1, static_cast<int>(std::lround(requested >= seconds / 4 && requested <= seconds ? requested : seconds)));
}

// The target's watchtower determines the price.
bool PayScouts(Server &server, GridPosition to) {
    const json::object *target = TargetAt(server, to).object;
    const Node levels = Configured(server, "buildings")[std::to_string(BuildingsTypes::WATCHTOWER)]["levels"],
               tower = target ? target->if_contains("watchtowerLevel") : nullptr;
    const json::value price = json::object{{"5", ToInt64(levels[ToUtf8(tower)]["totalScout"])}};
    return Pay(server, price);
}

const char *PayForMarch(Server &server, Type type, Node body, GridPosition to) {
    if (Game::m_Kingdoms.GetRealKingdomId(to) != ToInt32(server.world.user["k"]))
        return "Target is not in the same kingdom";
    if (type == Type::Reinforce) {
        for (const json::value &sent : server.world.player["reinforcementsSent"].as_array())
            if (PlaceOf(Node(sent)["place"]) == to) return "Already sent";
        for (const auto &[id, army] : server.world.armies)
            if (ToInt32(army.march.at("type")) == static_cast<int>(type) && ToInt32(army.march.at("xFinish")) == to.x
                && ToInt32(army.march.at("yFinish")) == to.y)
                return "Already sent";
        const json::value embassy = EmbassyAt(server, to);
        if (ToInt32(Node(embassy)["totalReinforcements"]["received"]) + SizeOf(body["troops"])
            > ToInt32(Node(embassy)["troopCapacity"]))
            return "March size is bigger than troop capacity";
    }
    if (type == Type::RallyJoin)
        if (const char *reason = PayToJoinRally(server, to, SizeOf(body["troops"])); *reason) return reason;
    if (type == Type::Trade && !Pay(server, body["resources"])) return "You don't have enough of this.";
    if (type == Type::Scout && !PayScouts(server, to)) return "You don't have enough silver.";
    if (type == Type::AttackMonster && !AddStamina(server, -StaminaForMonster(server)))
        return "You don't have enough stamina.";
    return "";
}

json::object StartMarch(Server &server, Node body) {
    const auto type = static_cast<Type>(ToInt32(body["type"]));
    const GridPosition to{ToInt32(body["finishCoordinateX"]), ToInt32(body["finishCoordinateY"])};
    const int commander = ToInt32(body["useCommander"]);
    const bool needsTroops = type != Type::Scout && type != Type::Trade;
    if (needsTroops && SizeOf(body["troops"]) < 1) return Failure("Select troops first.");
    if (needsTroops && !IsHome(server, commander)) return Failure("Cannot modify active marches amount");
    if (const char *reason = PayForMarch(server, type, body, to); *reason) return Failure(reason);
    if (needsTroops)
        if (const char *reason = DeployTroops(server, body["troops"], commander); *reason) return Failure(reason);
    Army army;
    if (needsTroops) army.march = {{"troops", *body["troops"]}, {"commanderId", commander}};
    if (type == Type::Trade) army.resources = body["resources"].Members();
    const int seconds = SecondsFor(server, body, to);
    if (type == Type::RallyJoin) JoinRally(server, to, body["troops"], commander, seconds);
    if (type == Type::Attack || type == Type::Scout || type == Type::Reinforce
        || (type == Type::RallyJoin && !IsFortRally(server, to)))
        StartWarFrenzy(server);
    SendArmy(server, type, Home(server), to, seconds, std::move(army));
    return Success();
}

json::object StopGathering(Server &server, Node body) {
    EndGathering(server, static_cast<int>(ToInt64(body["gatheringId"])));
    return Success();
}

} // namespace

json::object MakeGathering(const Server &server, int id, const Army &army, GridPosition place, Node type, Node level,
                           int total, double speed) {
    const int seconds = static_cast<int>(std::ceil(total / speed));
    return {{"gatheringId", id},
            {"id", id},
            {"x", place.x},
            {"y", place.y},
            {"k", server.world.user.at("k")},
            {"resource_type", *type},
            {"resourceLevel", *level},
            {"speed", speed},
            {"total_amount", total},
            {"current_amount", 0},
            {"time_left", seconds},
            {"real_time", seconds},
            {"troops", army.march.at("troops")},
            {"commanderId", army.march.at("commanderId")}};
}

json::object PlaceToJson(GridPosition place) { return {{"x", place.x}, {"y", place.y}}; }
GridPosition PlaceOf(Node object) { return {ToInt32(object["x"]), ToInt32(object["y"])}; }
static GridPosition Place(Node x, Node y, Node kingdom) {
    return Game::m_Kingdoms.GetGridPositionFromRealKingdom({ToInt32(x), ToInt32(y)}, ToInt32(kingdom));
}
GridPosition PlaceOfDisplayed(Node place) { return Place(place["x"], place["y"], place["k"]); }
GridPosition CityOf(Node member) { return Place(member["displayedX"], member["displayedY"], member["realK"]); }
json::object DisplayedPlace(GridPosition place) {
    const DisplayPosition shown = Game::m_Kingdoms.GetKingdomDisplayGridPosition(place);
    return {{"x", shown.x}, {"y", shown.y}, {"k", Game::m_Kingdoms.GetRealKingdomId(place)}};
}
GridPosition Home(const Server &server) { return PlaceOf(json::value(server.world.user)); }

json::value *ObjectAt(Server &server, const char *list, GridPosition place) {
    for (json::value &object : ListOf(server.world, CellAt(place), list))
        if (PlaceOf(object) == place) return &object;
    return nullptr;
}

void RemoveObject(Server &server, const char *list, GridPosition place) {
    if (const json::value *object = ObjectAt(server, list, place))
        ListOf(server.world, CellAt(place), list).erase(object);
}

void ClearTile(Server &server, const char *list, GridPosition place) {
    RemoveObject(server, list, place);
    server.Push("onRefreshTile", {{"emptyTile", PlaceToJson(place)}});
}

void AddObject(Server &server, const std::string &kind, const json::object &object) {
    ListOf(server.world, CellAt(PlaceOf(json::value(object))), kind + "s").push_back(object);
    server.Push("onRefreshTile", {{kind, object}});
}

void SetOnFire(Server &server, GridPosition city) {
    constexpr double seconds = 300;
    const bool isOwn = city == Home(server);
    const auto show = [&server, city, isOwn](const json::value &state) {
        json::value *castle = ObjectAt(server, "castles", isOwn ? Home(server) : city); // the player may have moved
        if (!castle) return;
        castle->as_object()["castleState"] = state;
        isOwn ? PushCastle(server) : server.Push("onRefreshTile", {{"castle", *castle}});
    };
    show("fire");
    server.Schedule("fire at " + ToText(PlaceToJson(city)), seconds, [show] { show(nullptr); });
}

json::object MakeMarch(Server &server, Type type, Node castle, GridPosition from, GridPosition to, int seconds) {
    const auto kingdom = [](GridPosition place) { return Game::m_Kingdoms.GetRealKingdomId(place); };
    if (seconds < 1) // the distance doesn't count between kingdoms
        seconds = 3 + (kingdom(from) == kingdom(to) ? static_cast<int>(March::Way(from, to).Seconds(usualSpeed)) : 0);
    const int id = ++server.world.marches;
    json::object march{{"id", id},
                       {"type", static_cast<int>(type)},
                       {"updatedAt", std::to_string(id)},
                       {"speed", usualSpeed},
                       {"real_time", seconds},
                       {"time_left", seconds},
                       {"endsAt", FrameLoop::Now() + seconds}, // server-internal
                       {"xStart", from.x},
                       {"yStart", from.y},
                       {"xFinish", to.x},
                       {"yFinish", to.y}};
    for (const auto &[key, of] :
         {std::pair("userId", "id"), std::pair("userName", "name"), std::pair("playerSide", "side"),
          std::pair("userAllianceId", "allianceId"), std::pair("userAllianceAcronym", "allianceAcronym")})
        if (const Node value = castle[of]) march[key] = *value;
    return march;
}

static std::map<int, json::object> &MarchesUnderWay(Server &server) {
    std::erase_if(server.world.marchesOnMap,
                  [](const auto &entry) { return entry.second.at("endsAt").get_double() <= FrameLoop::Now(); });
    return server.world.marchesOnMap;
}

void ShowOnMap(Server &server, const json::object &march) {
    MarchesUnderWay(server)[ToInt32(march.at("id"))] = march;
    server.Push("onMap", {{"refreshMarch", march}});
}

json::object WithTimeLeft(json::object march) {
    march["time_left"] = std::lround(march.at("endsAt").get_double() - FrameLoop::Now());
    return march;
}

json::array MarchesThrough(Server &server, QPoint cell) {
    json::array marches;
    for (const auto &[id, march] : MarchesUnderWay(server)) {
        const auto cellOf = [&march](const char *x, const char *y) {
            return CellSubscriptionManager::GridToCell({ToInt32(march.at(x)), ToInt32(march.at(y))});
        };
        const QPoint from = cellOf("xStart", "yStart"), to = cellOf("xFinish", "yFinish");
        const QPoint first(std::min(from.x(), to.x()), std::min(from.y(), to.y())), last = from + to - first;
        if (QRect(first, last).contains(cell)) marches.push_back(WithTimeLeft(march));
    }
    return marches;
}

int SizeOf(Node troops) {
    int sum = 0;
    for (const auto &[tier, types] : troops.Members())
        for (const auto &[type, count] : Node(types).Members()) sum += std::max(0, ToInt32(count));
    return sum;
}

json::object CommanderSummary(const Server &server, int commander) {
    return {{"id", commander}, {"level", std::max(1, ToInt32(CommanderOf(server, commander)["level"]))}};
}

bool IsHome(const Server &server, int commander) {
    return ToUtf8(CommanderOf(server, commander)["status"]) == "resting";
}

double LoadOf(const Server &server, Node troops, int commander) {
    double sum = 0;
    for (const json::value &troop : Configured(server, "troops").Elements())
        sum +=
            ToDouble(Node(troop)["load"]) * ToDouble(troops[ToUtf8(Node(troop)["tier"])][ToUtf8(Node(troop)["type"])]);
    return sum * (100 + BonusOf(server, SentBonuses::TroopLoad, commander)) / 100;
}

const char *DeployTroops(Server &server, Node troops, int commander) {
    TroopsData leaving;
    leaving.UpdateFromJson(troops);
    if (!HasTroops(server, leaving)) return "You don't have these troops.";
    if (!IsHome(server, commander)) return "Cannot modify active marches amount";
    AddTroops(server, leaving, -1);
    SetCommander(server, commander, "inMarch");
    return "";
}

void ReturnTroops(Server &server, Node troops, int commander) {
    TroopsData returning;
    returning.UpdateFromJson(troops);
    AddTroops(server, returning);
    SetCommander(server, commander, "resting");
}

void SendArmy(Server &server, Type type, GridPosition from, GridPosition to, int seconds, Army army) {
    for (const auto &detail : MakeMarch(server, type, json::value(server.world.user), from, to, seconds))
        army.march[detail.key()] = detail.value();
    const int id = ToInt32(army.march["id"]), time = ToInt32(army.march["real_time"]);
    server.Push("onRefreshMarch", army.march);
    ShowOnMap(server, army.march);
    server.world.armies[id] = std::move(army);
    server.Schedule("army " + std::to_string(id), time, [&server, id] { Arrive(server, id); });
}

static bool IsReinforcingAlly(const Server &server, int visitor) {
    const auto known = server.world.incomingMarches.find(visitor);
    return known != server.world.incomingMarches.end()
           && ToInt32(known->second.at("type")) == static_cast<int>(Type::Reinforce);
}

int SpeedUpJob(Server &server, const std::string &name, double part) {
    const auto job = server.jobs.find(name);
    if (job == server.jobs.end()) return 0;
    const int left = std::max(1, static_cast<int>((job->second.end - FrameLoop::Now()) * (1 - part)));
    server.Schedule(name, left, std::function(job->second.finish));
    return left;
}

bool SpeedUpMarch(Server &server, int id, double part) {
    const bool isAlly = IsReinforcingAlly(server, id);
    if (!isAlly && !server.world.armies.contains(id)) return SpeedUpAlly(server, id, part);
    const int left = SpeedUpJob(server, (isAlly ? "visit " : "army ") + std::to_string(id), part);
    if (!left) return false;
    json::object &march = isAlly ? server.world.incomingMarches.at(id) : server.world.armies.at(id).march;
    json::object shown = server.world.marchesOnMap[id];
    for (json::object *known : {&march, &shown}) {
        (*known)["time_left"] = left;
        (*known)["endsAt"] = FrameLoop::Now() + left;
    }
    shown["id"] = id;
    shown["updatedAt"] = std::to_string(++server.world.marches);
    server.Push(isAlly ? "onRefreshIncomingMarch" : "onRefreshMarch", ToText(march));
    ShowOnMap(server, shown);
    if (!isAlly && ToInt32(march["type"]) == static_cast<int>(Type::RallyJoin)) UpdateRallyArrival(server, id, left);
    return true;
}

// An ally on the way to reinforce the city.
static bool RecallReinforcingAlly(Server &server, int id) {
    const auto onMap = server.world.marchesOnMap.find(id);
    if (!IsReinforcingAlly(server, id) || onMap == server.world.marchesOnMap.end()) return false;
    server.world.incomingMarches.erase(id);
    server.jobs.erase("visit " + std::to_string(id));
    server.Push("onFinishIncomingMarch", {{"id", id}, {"type", static_cast<int>(Type::Reinforce)}});
    json::object march = WithTimeLeft(onMap->second);
    const int gone = ToInt32(march["real_time"]) - ToInt32(march["time_left"]);
    for (const auto &[start, end] : {std::pair("xStart", "xFinish"), {"yStart", "yFinish"}})
        std::swap(march[start], march[end]);
    march["type"] = static_cast<int>(Type::ReturningReinforce);
    march["time_left"] = gone;
    march["endsAt"] = FrameLoop::Now() + gone;
    march["updatedAt"] = std::to_string(++server.world.marches);
    ShowOnMap(server, march);
    return true;
}

bool RecallMarch(Server &server, int id) {
    if (RecallReinforcingAlly(server, id) || RecallAlly(server, id)) return true;
    const auto job = server.jobs.find("army " + std::to_string(id));
    if (job == server.jobs.end() || !server.world.armies.contains(id)) return false;
    const bool isOutbound = IsOutbound(server.world.armies.at(id));
    const json::object &march = server.world.armies.at(id).march;
    if (!isOutbound && GridPosition{ToInt32(march.at("xFinish")), ToInt32(march.at("yFinish"))} == Home(server))
        return false; // the others return to where the city was before
    const double left = job->second.end - FrameLoop::Now();
    server.jobs.erase(job);
    server.world.marchesOnMap.erase(id);
    Army army = std::move(server.world.armies.extract(id).mapped());
    const auto type = static_cast<Type>(ToInt32(army.march["type"]));
    const int gone = ToInt32(army.march["real_time"]) - static_cast<int>(left);
    const GridPosition start{ToInt32(army.march["xStart"]), ToInt32(army.march["yStart"])},
        end{ToInt32(army.march["xFinish"]), ToInt32(army.march["yFinish"])};
    const GridPosition place =
        GridPosition::Nearest(March::Way(start, end).PlaceAt(gone / ToDouble(army.march["real_time"])));
    server.Push("onRefreshMarch", {{"id", id}, {"type", static_cast<int>(type)}, {"time_left", 0}});
    if (type == Type::RallyJoin) LeaveRally(server, end);
    SendHome(server, std::move(army), isOutbound ? ReturnOf(type) : type, place, std::max(1, gone));
    return true;
}

void WithdrawFromAllies(Server &server, int member) {
    EndRallies(server, member);
    Release(server, member);
    json::array &sent = server.world.player["reinforcementsSent"].as_array();
    const auto isMeant = [member](Node group) { return !member || ToInt32(group["player"]["id"]) == member; };
    for (auto group = sent.begin(); (group = std::ranges::find_if(sent, isMeant)) != sent.end();) Recall(server, group);
}

void RecallAllTroops(Server &server) {
    WithdrawFromAllies(server);
    for (const int id : KeysOf(server.world.gatherings))
        if (id) EndGathering(server, id); // 0 is at the resource centre
    for (const int id : KeysOf(server.world.armies)) RecallMarch(server, id);
}

void EndIncomingMarches(Server &server) {
    for (const auto &[id, march] : std::exchange(server.world.incomingMarches, {}))
        server.Push("onFinishIncomingMarch", {{"id", id}, {"type", march.at("type")}});
}

void UpdateArmies(Server &server) {
    json::array marches, incoming, gatherings;
    for (const auto &[id, army] : server.world.armies) marches.push_back(WithTimeLeft(army.march));
    for (const auto &[id, march] : server.world.incomingMarches) incoming.push_back(WithTimeLeft(march));
    for (auto &[id, entry] : server.world.gatherings) {
        if (!id) continue; // the one at the resource centre
        json::object gathering = entry.gathering;
        gathering["time_left"] = server.jobs["gathering " + std::to_string(id)].TimeLeft();
        gathering["current_amount"] = static_cast<int>((FrameLoop::Now() - entry.began) * ToDouble(gathering["speed"]));
        gatherings.push_back(std::move(gathering));
    }
    server.world.player["activeMarches"] = std::move(marches);
    server.world.player["incomingMarches"] = std::move(incoming);
    server.world.player["gatherings"] = std::move(gatherings);
    UpdateRallies(server);
}

// ---- The neighbours

json::object &Enemy(Server &server) {
    const json::value *own = server.world.user.if_contains("allianceId");
    const json::array &enemies = server.world.map["enemies"].as_array();
    const auto enemy = std::ranges::find_if(
        enemies, [own](const json::value &castle) { return !own || *own != castle.at("allianceId"); });
    json::object &castle = ObjectAt(server, "castles", PlaceOf(*enemy))->as_object();
    const int level = LevelOfBuilding(server, BuildingsTypes::CASTLE);
    if (castle["level"] != level) SetCityLevel(castle, level);
    return castle;
}

namespace {

// Sends a visitor to the player's city. They return, unless they reinforce it and it is still there.
void MarchToPlayer(Server &server, Type type, const Fighter &visitor, std::function<void()> arrive) {
    constexpr int seconds = 60;
    const json::value player = visitor.player;
    const GridPosition city = visitor.city, place = Home(server);
    const json::object march = MakeMarch(server, type, player, city, place, seconds);
    ShowOnMap(server, march);
    const int id = ToInt32(march.at("id"));
    const json::object &seen =
        server.world.incomingMarches[id] = {{"id", id},
                                            {"type", static_cast<int>(type)},
                                            {"time_left", seconds},
                                            {"real_time", seconds},
                                            {"endsAt", march.at("endsAt")},
                                            {"targetCoordinates", PlaceToJson(Home(server))},
                                            {"playerName", player.at("name")},
                                            {"allianceName", player.at("allianceName")},
                                            {"allianceAcronym", player.at("allianceAcronym")},
                                            {"playerCoordinates", PlaceToJson(visitor.city)},
                                            {"playerSide", player.at("side")},
                                            {"avatarId", player.at("avatarId")},
                                            {"estimatedTroopsNumber", visitor.sent.totalTroopsCount},
                                            {"commanderId", visitor.commander.at("id")},
                                            {"commanderLevel", visitor.commander.at("level")},
                                            {"researches", {{"12", 4}, {"14", 2}}},
                                            {"troops", visitor.sent.ToJson()}};
    server.Push("onRefreshIncomingMarch", seen);
    server.Schedule("visit " + std::to_string(id), seconds, [=, &server, arrive = std::move(arrive)] {
        if (server.world.incomingMarches.erase(id))
            server.Push("onFinishIncomingMarch", {{"id", id}, {"type", static_cast<int>(type)}});
        const bool isThere = place == Home(server);
        if (isThere) arrive();
        if (!isThere || type != Type::Reinforce)
            ShowOnMap(server, MakeMarch(server, ReturnOf(type), player, place, city, seconds));
    });
}

// Nobody attacks small cities, cities under a peace shield, or the same city twice a day. Armies that are already on
// the way turn back then.
bool IsProtected(const Server &server) {
    return LevelOfBuilding(server, BuildingsTypes::CASTLE) < lowestLevelToAttack || IsShielded(server)
           || FrameLoop::Now() < server.world.protectedUntil;
}

// The enemy with a part of its troops.
Fighter Attacker(Server &server, double part) {
    Fighter attacker = std::move(DefendersOf(server, TargetAt(server, PlaceOf(json::value(Enemy(server))))).front());
    attacker.sent = PartOf(attacker.sent, part);
    return attacker;
}

void ScoutPlayer(Server &server) {
    if (IsProtected(server)) return;
    MarchToPlayer(server, Type::Scout, Attacker(server, 0), [&server] {
        if (!IsProtected(server)) ReportScouted(server, Enemy(server));
    });
}

void AttackPlayer(Server &server) {
    constexpr double part = 0.25;
    if (IsProtected(server)) return;
    SetCityLevel(Enemy(server), LevelOfBuilding(server, BuildingsTypes::CASTLE)); // replaces troops lost to the player
    MarchToPlayer(server, Type::Attack, Attacker(server, part), [&server] {
        if (IsProtected(server)) return;
        server.world.protectedUntil = FrameLoop::Now() + 24 * 3600;
        Fighters attackers{Attacker(server, part)};
        Fight(server, "attack", attackers, Home(server));
        server.Push("onRefreshTroops", ToText(server.world.events["onRefreshTroops"]));
        for (json::value &guest : server.world.player["reinforcementsReceived"].as_array()) {
            const int left = SizeOf(guest.at("troops"));
            guest.as_object()["troopsCount"] = left;
            if (!left) guest.as_object()["released"] = true;
        }
        PushReinforcements(server, "onRefreshEmbassy");
    });
}

void ReinforcePlayer(Server &server) {
    const json::object ally = AllianceMember(server, 2);
    const auto isAlly = [&ally](const json::value &guest) { return guest.at("player").at("id") == ally.at("id"); };
    if (!LevelOfBuilding(server, BuildingsTypes::EMBASSY)
        || std::ranges::any_of(server.world.player["reinforcementsReceived"].as_array(), isAlly))
        return;
    json::object camp{{"troops", {{"1", {{"1", 240}, {"2", 160}}}}}};
    const GridPosition city = CityOf(json::value(ally));
    MarchToPlayer(server, Type::Reinforce, FighterOf(server, ally, city, camp, 2), [&server, ally, camp, city] {
        json::object guest = ReinforcementAt(server, city, camp.at("troops"), 2);
        guest["player"] = ally;
        server.world.player["reinforcementsReceived"].as_array().push_back(std::move(guest));
        PushReinforcements(server, "onReinforcementsReceived");
    });
}

} // namespace

void ScheduleWarActions(Server &server, int turn) {
    static constexpr void (*actions[])(Server &) = {StartAllysRally, ScoutPlayer, ReinforcePlayer, AttackPlayer,
                                                    [](Server &) {}};
    server.Schedule("war", 60, [&server, turn] {
        const auto kingdom = [](GridPosition place) { return Game::m_Kingdoms.GetRealKingdomId(place); };
        if (HasAllies(server) && kingdom(Home(server)) == kingdom(PlaceOf(json::value(Enemy(server)))))
            actions[turn % std::ssize(actions)](server);
        ScheduleWarActions(server, turn + 1);
    });
}

static const Routes routes = {
    {"city.cityHandler.startMarch", StartMarch},
    {"city.cityHandler.goHome", StopGathering},
    {"map.mapHandler.isMonumentGathered", IsMonumentGathered},
    {"city.cityHandler.getTargetEmbassy", GetTargetEmbassy},
    {"city.cityHandler.recallReinforcements", RecallReinforcements},
    {"city.cityHandler.releaseReinforcements", ReleaseReinforcements},
    {"city.cityHandler.releaseReinforcingMember", ReleaseMember},
};

} // namespace practice
