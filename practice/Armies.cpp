#include "practice/Armies.h"
#include "city/BuildingsTypes.h"
#include "map/CellSubscriptionManager.h"
#include "marches/MarchWay.h"
#include "practice/AllianceResearch.h"
#include "practice/Battlefield.h"
#include "practice/Belongings.h"
#include "practice/Construction.h"
#include "practice/FightReports.h"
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

constexpr double usualSpeed = 1.1; // tiles a second

Node Configured(const Server &server, const char *table) { return server.world.configuration.if_contains(table); }

json::object &Troops(Server &server) {
    return server.world.events["onRefreshTroops"].as_object()["troops"].as_object();
}

void SetCommander(Server &server, int id, const char *status) {
    for (json::value &commander : server.world.player["commanders"].as_array())
        if (ToInt32(Node(commander)["id"]) == id) commander.as_object()["status"] = status;
    if (id) server.Push("onRefreshCommander", ToText(json::object{{"id", id}, {"status", status}}));
}

bool IsHome(const Server &server, int commander) {
    for (const json::value &known : Node(server.world.player.if_contains("commanders")).Elements())
        if (ToInt32(Node(known)["id"]) == commander) return ToUtf8(Node(known)["status"]) == "resting";
    return false;
}

Type ReturnOf(Type type) {
    switch (type) {
    case Type::Gather:
        return Type::Return;
    case Type::Scout:
        return Type::ScoutReturn;
    case Type::Trade:
        return Type::ReturningTrade;
    case Type::AttackMonster:
        return Type::ReturningAttackMonster;
    case Type::Reinforce:
        return Type::ReturningReinforce;
    default:
        return Type::ReturningAttack;
    }
}

void GoHome(Server &server, Army army, Type type, QPoint from, int seconds = 0) {
    SendArmy(server, type, from, Home(server), seconds, std::move(army));
}

Fighter ArmyAs(Server &server, const Army &army) {
    return PlayerAs(server, army.march.at("troops"), ToInt32(Node(army.march.if_contains("commanderId"))));
}

json::object &CellAt(Server &server, QPoint place) {
    return CellOf(server.world, CellSubscriptionManager::GetCellId(CellSubscriptionManager::GridToCell(place)));
}

void Remove(Server &server, const char *list, QPoint place) {
    json::value *known = CellAt(server, place).if_contains(list);
    if (!known || !known->is_array()) return;
    json::array &elements = known->as_array();
    for (auto it = elements.begin(); it != elements.end();) it = PlaceOf(*it) == place ? elements.erase(it) : it + 1;
}

void AttackMonster(Server &server, Army &army, QPoint place) {
    json::value *monster = ObjectAt(server, "monsters", place);
    if (!monster) return;
    const int level = ToInt32(Node(*monster)["level"]);
    const Node definition = Configured(server, "newMonsters")["1"]["levels"][std::to_string(level)];
    Fighters own{ArmyAs(server, army)}, pack{{{}, place}};
    pack[0].sent.UpdateFromJson(definition["troops"]);
    const bool isWon = Fight(server, own, pack);
    Fighter &player = own[0];
    army.march["troops"] = player.Left().ToJson();
    Suffer(server, player, "attacker", isWon);
    if (isWon)
        for (const json::value &item : definition["rewards"].Elements())
            army.items[ToUtf8(item)] = ToInt32(Node(army.items.if_contains(ToUtf8(item)))) + 1;
    player.items = army.items;
    ReportMonster(server, place, level, isWon, player);
    if (!isWon) return;
    TellRefresh(server, "onRefreshKilledMonster", {{"level", level}});
    Count(server, {"destroy", "monster", 1, level});
    if (Node(*monster)["onboarding"]) { // the beginner's own leaves free land
        Remove(server, "monsters", place);
        return TellRefresh(server, "onRefreshTile", {{"emptyTile", PlaceAs(place)}});
    }
    monster->as_object()["level"] = level % 20 + 1; // a stronger one comes
    TellRefresh(server, "onRefreshTile", {{"monster", *monster}});
}

// A building of the battlefield that nobody holds is taken without a fight.
void Attack(Server &server, Army &army, QPoint place) {
    const json::value *building = ObjectAt(server, "wonders", place);
    if (building && !ToInt32(Node(*building)["kingId"]) && TakeBuilding(server, place)) return;
    std::optional<Defence> found = DefenceAt(server, place);
    if (!found) return; // they have left
    Fighters own{ArmyAs(server, army)}, others{found->troops};
    const bool isWon = Fight(server, own, others);
    army.march["troops"] = own[0].Left().ToJson();
    Suffer(server, own[0], "attacker", isWon);
    const double load = isWon && found->target == std::string_view("Player") ? LoadOf(server, army.march["troops"]) : 0;
    for (const int resource : {1, 2, 4})
        if (load >= 3) army.resources[std::to_string(resource)] = static_cast<int>(load / 3);
    if (isWon && building) TakeBuilding(server, place);
    ReportBattle(server, "attack", found->target, place, isWon ? "attacker" : "defender", own, others, army.resources);
}

// ---- Gathering

json::object GatheringOnMap(Server &server, const json::object &gathering, Node resource) {
    const json::object &user = server.world.user;
    json::object tile = PlaceAs(PlaceOf(json::value(gathering)));
    tile["resourceType"] = gathering.at("resource_type");
    tile["resourceLevel"] = *resource["level"];
    tile["userId"] = user.at("id");
    tile["userName"] = user.at("name");
    for (const auto &[key, of] :
         {std::pair("userAllianceId", "allianceId"), {"userAllianceAcronym", "allianceAcronym"}})
        if (const json::value *alliance = user.if_contains(of)) tile[key] = *alliance;
    // All that lies there, of which the army takes its part.
    for (const char *key : {"amountLeft", "totalAmount"})
        tile[key] = resource["quantity"] ? *resource["quantity"] : gathering.at("total_amount");
    if (const Node monument = resource["id"]) tile["monumentId"] = *monument;
    tile["gatheringSpeed"] = gathering.at("speed");
    tile["startedAt"] = "unix-0";
    json::value moment = tile;
    SetMoments(moment);
    return moment.as_object();
}

void Replace(Server &server, const char *list, QPoint place, const char *newList, const json::value &object) {
    Remove(server, list, place);
    json::value &elements = CellAt(server, place)[newList];
    if (!elements.is_array()) elements = json::array();
    elements.as_array().push_back(object);
}

json::object ShownPlace(const Server &server, QPoint place) {
    const QPointF shown = Game::m_Kingdoms.GetKingdomDisplayGridPosition(place);
    return {{"x", shown.x()}, {"y", shown.y()}, {"k", server.world.user.at("k")}};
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

void EndGathering(Server &server, int id) {
    const auto known = server.world.gatherings.extract(id);
    if (!known) return;
    json::object gathering = known.mapped().gathering;
    json::object resource = known.mapped().resource;
    Army army = std::move(known.mapped().army);
    server.jobs.erase("gathering " + std::to_string(id));
    const QPoint place = PlaceOf(json::value(gathering));
    const double seconds = FrameLoop::Now() - known.mapped().began;
    const int amount =
        std::min(ToInt32(gathering["total_amount"]), static_cast<int>(seconds * ToDouble(gathering["speed"])));
    TellRefresh(server, "onFinishGathering", {{"gatheringId", id}});
    if (ToInt32(gathering["resource_type"]) == ResourcesTypes::WAGON) { // gives its points by the full minute
        const int points = amount / 60 * 60;
        GainPoints(server, points);
        resource["quantity"] = ToInt32(resource["quantity"]) - points;
    } else if (json::value *quantity = resource.if_contains("quantity")) {
        army.resources[ToUtf8(gathering["resource_type"])] = amount;
        const auto kind = static_cast<std::size_t>(ToInt32(gathering["resource_type"]));
        if (kind < ResourcesTypes::stringId.size()) Count(server, {"gather", ResourcesTypes::stringId[kind], amount});
        *quantity = std::max(ToInt32(*quantity) - amount, 1000);
        army.gathered = {{"fromTile",
                          {{"resourceType", gathering["resource_type"]},
                           {"resourceLevel", gathering["resourceLevel"]},
                           {"location", ShownPlace(server, place)}}},
                         {"resources", army.resources}};
    } else if (amount == ToInt32(gathering["total_amount"]) && !HasGathered(server, resource["id"])) {
        army.items["101"] = 5;
        server.world.map["gathered"].as_array().push_back(resource["id"]);
    }
    Replace(server, "gatherings", place, "resources", resource);
    TellRefresh(server, "onRefreshTile", {{"resource", resource}});
    GoHome(server, std::move(army), Type::Return, place);
}

// None when somebody else has taken what was there.
bool Gather(Server &server, Army &army, QPoint place) {
    const json::value *found = ObjectAt(server, "resources", place);
    if (!found) return false;
    const json::object resource = found->as_object();
    const int type = ToInt32(resource.at("type")), id = ++server.world.marches;
    const int needed = ToInt32(Configured(server, "resourceTiles")[std::to_string(type)]["1"]["neededLoad"]);
    const double load = LoadOf(server, army.march["troops"]), mostBonus = 1.5;
    const int total =
        needed ? needed : static_cast<int>(std::min(load, ToDouble(Node(resource.if_contains("quantity")))));
    if (total < 1 || load * mostBonus < needed) return false;         // of a monument all or nothing
    const double speed = std::max(1., total / (needed ? 60. : 300.)); // a world for practice has no hours to lose
    const json::object gathering =
        MakeGathering(server, id, army, place, resource.at("type"), resource.at("level"), total, speed);
    TellRefresh(server, "onStartGathering", gathering);
    const json::object tile = GatheringOnMap(server, gathering, json::value(resource));
    Replace(server, "resources", place, "gatherings", tile);
    TellRefresh(server, "onRefreshTile", {{"gathering", tile}});
    server.world.gatherings[id] = {std::move(gathering), resource, std::move(army), FrameLoop::Now()};
    server.Start("gathering " + std::to_string(id), ToInt32(gathering.at("time_left")),
                 [&server, id] { EndGathering(server, id); });
    return true;
}

// ---- Troops with allies

json::object ReinforcementAt(Server &server, QPoint place, Node troops, int commander) {
    json::object record{{"coordinates", ShownPlace(server, place)},
                        {"troops", *troops},
                        {"troopsCount", SizeOf(troops)},
                        {"commander", LeaderOf(server, commander)}};
    if (const json::value *castle = ObjectAt(server, "castles", place)) record["player"] = *castle;
    if (const json::value *wonder = ObjectAt(server, "wonders", place))
        record["wonder"] = {{"id", KingdomsHandler::GetGridPositionAsInt(place)}, {"type", *Node(*wonder)["type"]}};
    return record;
}

void Station(Server &server, const Army &army, QPoint place) {
    json::object record =
        ReinforcementAt(server, place, army.march.at("troops"), ToInt32(Node(army.march.if_contains("commanderId"))));
    server.Push("onUpdateReinforcementsSent", ToText(json::array{record}));
    record["place"] = PlaceAs(place); // ours alone
    server.world.player["reinforcementsSent"].as_array().push_back(std::move(record));
}

json::object RecallReinforcements(Server &server, Node body) {
    json::array &sent = server.world.player["reinforcementsSent"].as_array();
    for (auto it = sent.begin(); it != sent.end(); ++it) {
        const Node record(*it);
        if (body["wonderId"] ? ToInt32(record["wonder"]["id"]) != ToInt32(body["wonderId"])
                             : record["wonder"] || ToInt32(record["player"]["id"]) != ToInt32(body["playerId"]))
            continue;
        json::object released = it->as_object();
        sent.erase(it);
        released["released"] = true;
        server.Push("onUpdateReinforcementsSent", ToText(json::array{released}));
        if (const json::value *wonder = released.if_contains("wonder")) {
            json::object group = released;
            group["player"] = server.world.user;
            TellRefresh(server, "onUpdateWonderReinforcements", {{"wonder", *wonder}, {"players", json::array{group}}});
        }
        Army army;
        army.march["troops"] = released["troops"];
        army.march["commanderId"] = *Node(released["commander"])["id"];
        GoHome(server, std::move(army), Type::ReturningReinforce, PlaceOf(released["place"]));
        return Success();
    }
    return Failure("There are no such troops.");
}

json::object EmbassyAt(Server &server, QPoint place) {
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
    const int level = castle ? ToInt32(Node(*castle)["level"]) - 4 : 0; // young cities have no embassy yet
    if (level < 1) return {{"level", 0}};
    return {{"level", level},
            {"troopCapacity", level * 1500},
            {"totalReinforcements", {{"received", level * 400}, {"sent", 0}}}};
}

json::object GetTargetEmbassy(Server &server, Node body) { return Success(EmbassyAt(server, PlaceOf(body))); }

void TellEmbassy(Server &server, const char *event) {
    int count = 0;
    for (const json::value &group : server.world.player["reinforcementsReceived"].as_array())
        count += ToInt32(Node(group)["troopsCount"]);
    json::object &embassy = server.world.player["embassy"].as_object();
    embassy["totalReinforcements"] = {{"received", count}, {"sent", 0}};
    server.Push(event, ToText(embassy));
}

// Whom the player sends home; 0 for all.
json::object Release(Server &server, int member) {
    json::array &received = server.world.player["reinforcementsReceived"].as_array();
    json::array gone;
    for (auto it = received.begin(); it != received.end();) {
        if (member && ToInt32(Node(*it)["player"]["id"]) != member) {
            ++it;
            continue;
        }
        gone.push_back(*it);
        gone.back().as_object()["released"] = true;
        it = received.erase(it);
    }
    if (gone.empty()) return member ? Failure("There are no such troops.") : Success();
    server.Push("onUpdateReinforcementsReceived", ToText(gone));
    TellEmbassy(server, "onReinforcementsReleased");
    return Success();
}

// In wonders there are the player's troops only.
json::object ReleaseReinforcements(Server &server, Node body) {
    if (!body["wonderId"]) return Release(server, 0);
    RecallReinforcements(server, body);
    return Success();
}
json::object ReleaseMember(Server &server, Node body) {
    return body["wonderId"] ? RecallReinforcements(server, body) : Release(server, ToInt32(body["fromUserId"]));
}

// ---- The player's marches

void Arrive(Server &server, int id) {
    auto known = server.world.armies.extract(id);
    if (!known) return;
    Army army = std::move(known.mapped());
    const auto type = static_cast<Type>(ToInt32(army.march["type"]));
    const QPoint place(ToInt32(army.march["xFinish"]), ToInt32(army.march["yFinish"]));
    TellRefresh(server, "onRefreshMarch", {{"id", id}, {"type", static_cast<int>(type)}, {"time_left", 0}});
    switch (type) {
    case Type::AttackMonster:
        AttackMonster(server, army, place);
        break;
    case Type::Attack:
        if (Gather(server, army, place)) return; // a wagon of the battlefield
        Attack(server, army, place);
        break;
    case Type::Gather:
        if (Gather(server, army, place) || GatherAtCenter(server, army, place)) return;
        break;
    case Type::Reinforce:
        return Station(server, army, place);
    case Type::RallyJoin:
        return ArriveAtRally(server, place);
    case Type::Trade:
        if (const json::value *castle = ObjectAt(server, "castles", place))
            DeliverInGroup(server, "Trade",
                           {{"sender", server.world.user}, {"receiver", *castle}, {"resources", army.resources}});
        army.resources.clear();
        break;
    case Type::Scout:
        ReportScouting(server, place);
        break;
    default: // home again
        for (const auto &item : army.items) AddItems(server, item.key(), ToInt32(item.value()));
        for (const auto &resource : army.resources) AddResource(server, resource.key(), ToInt64(resource.value()));
        if (!army.gathered.empty()) DeliverInGroup(server, "Gather", army.gathered);
        return ComeHome(server, Node(army.march.if_contains("troops")),
                        ToInt32(Node(army.march.if_contains("commanderId"))));
    }
    GoHome(server, std::move(army), ReturnOf(type), place);
}

void Tell(Server &server, Army &army, int left) {
    army.march["time_left"] = left;
    army.march["updatedAt"] = std::to_string(++server.world.marches);
    server.Push("onRefreshMarch", ToText(army.march));
    ShowOnMap(server, army.march);
}

// What the client says of the time counts as far as bonuses can explain it.
int SecondsFor(Server &server, Node body, QPoint to) {
    double slowest = 0;
    for (const json::value &troop : Configured(server, "troops").Elements()) {
        const Node json(troop);
        if (ToInt32(body["troops"][ToUtf8(json["tier"])][ToUtf8(json["type"])]) < 1) continue;
        const double speed = ToDouble(json["realSpeed"]);
        if (slowest == 0 || speed < slowest) slowest = speed;
    }
    const double seconds = March::Way(Home(server), to).Seconds(slowest > 0 ? slowest : usualSpeed),
                 told = ToDouble(body["marchTime"]);
    return std::max(1, static_cast<int>(std::lround(told >= seconds / 4 && told <= seconds ? told : seconds)));
}

// A strong watchtower makes it dear.
int ScoutingCost(Server &server, QPoint place) {
    int level = 0;
    for (const char *list : {"castles", "gatherings", "wonders"})
        if (const json::value *object = ObjectAt(server, list, place))
            level = ToInt32(Node(*object)["watchtowerLevel"]);
    const Node levels = Configured(server, "buildings")[std::to_string(BuildingsTypes::WATCHTOWER)]["levels"];
    return ToInt32(levels[std::to_string(level)]["totalScout"]);
}

const char *Refusal(Server &server, Type type, Node body, QPoint to) {
    if (Game::m_Kingdoms.GetRealKingdomId(to) != ToInt32(server.world.user["k"]))
        return "Target is not in the same kingdom";
    if (type == Type::Reinforce) {
        for (const json::value &sent : server.world.player["reinforcementsSent"].as_array())
            if (PlaceOf(Node(sent)["place"]) == to) return "Already sent";
        const json::value embassy = EmbassyAt(server, to);
        if (ToInt32(Node(embassy)["totalReinforcements"]["received"]) + SizeOf(body["troops"])
            > ToInt32(Node(embassy)["troopCapacity"]))
            return "March size is bigger than troop capacity";
    }
    if (type == Type::RallyJoin)
        if (const char *reason = RefuseJoining(server, to, SizeOf(body["troops"])); *reason) return reason;
    if (type == Type::Trade && !Pay(server, body["resources"])) return "The player lacks it.";
    const json::value silver = json::object{{std::to_string(ResourcesTypes::SILVER), ScoutingCost(server, to)}};
    if (type == Type::Scout && !Pay(server, silver)) return "The player lacks it.";
    if (type == Type::AttackMonster
        && !AddStamina(server, -ToInt64(Configured(server, "newMonsters")["1"]["staminaCost"])))
        return "There is not enough stamina.";
    return "";
}

json::object StartMarch(Server &server, Node body) {
    const auto type = static_cast<Type>(ToInt32(body["type"]));
    const QPoint to(ToInt32(body["finishCoordinateX"]), ToInt32(body["finishCoordinateY"]));
    const int commander = ToInt32(body["useCommander"]);
    const bool needsTroops = type != Type::Scout && type != Type::Trade;
    if (needsTroops && SizeOf(body["troops"]) < 1) return Failure("Nobody would march.");
    if (needsTroops && !IsHome(server, commander)) return Failure("Cannot modify active marches amount");
    if (const char *reason = Refusal(server, type, body, to); *reason) return Failure(reason);
    if (needsTroops)
        if (const char *reason = Leave(server, body["troops"], commander); *reason) return Failure(reason);
    Army army;
    if (needsTroops) army.march = {{"troops", *body["troops"]}, {"commanderId", commander}};
    if (type == Type::Trade) army.resources = body["resources"].Members();
    const int seconds = SecondsFor(server, body, to);
    if (type == Type::RallyJoin) JoinRally(server, to, body["troops"], commander, seconds);
    if (type == Type::Attack || type == Type::Scout || type == Type::Reinforce) EndShield(server);
    SendArmy(server, type, Home(server), to, seconds, std::move(army));
    return Success();
}

json::object CallBack(Server &server, Node body) {
    EndGathering(server, static_cast<int>(ToInt64(body["gatheringId"])));
    return Success();
}

} // namespace

json::object MakeGathering(const Server &server, int id, const Army &army, QPoint place, Node type, Node level,
                           int total, double speed) {
    const int seconds = static_cast<int>(std::ceil(total / speed));
    return {{"gatheringId", id},
            {"id", id},
            {"x", place.x()},
            {"y", place.y()},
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

json::object PlaceAs(QPoint place, const char *x, const char *y) { return {{x, place.x()}, {y, place.y()}}; }
QPoint PlaceOf(Node object) { return {ToInt32(object["x"]), ToInt32(object["y"])}; }
QPoint Home(const Server &server) { return PlaceOf(json::value(server.world.user)); }

void TellRefresh(Server &server, const char *event, json::object news) { server.Push(event, ToText(news)); }

json::value *ObjectAt(Server &server, const char *list, QPoint place) {
    const int cell = CellSubscriptionManager::GetCellId(CellSubscriptionManager::GridToCell(place));
    json::value *objects = CellOf(server.world, cell).if_contains(list);
    if (!objects || !objects->is_array()) return nullptr;
    for (json::value &object : objects->as_array())
        if (PlaceOf(object) == place) return &object;
    return nullptr;
}

json::object MakeMarch(Server &server, Type type, Node castle, QPoint from, QPoint to, int seconds) {
    if (seconds < 1) seconds = 3 + static_cast<int>(March::Way(from, to).Seconds(usualSpeed));
    const int id = ++server.world.marches;
    json::object march{{"id", id},
                       {"type", static_cast<int>(type)},
                       {"updatedAt", std::to_string(id)},
                       {"speed", usualSpeed},
                       {"real_time", seconds},
                       {"time_left", seconds},
                       {"xStart", from.x()},
                       {"yStart", from.y()},
                       {"xFinish", to.x()},
                       {"yFinish", to.y()}};
    for (const auto &[key, of] :
         {std::pair("userId", "id"), std::pair("userName", "name"), std::pair("playerSide", "side"),
          std::pair("userAllianceId", "allianceId"), std::pair("userAllianceAcronym", "allianceAcronym")})
        if (const Node value = castle[of]) march[key] = *value;
    return march;
}

void ShowOnMap(Server &server, const json::object &march) { TellRefresh(server, "onMap", {{"refreshMarch", march}}); }

int SizeOf(Node troops) {
    int sum = 0;
    for (const auto &[tier, types] : troops.Members())
        for (const auto &[type, count] : Node(types).Members()) sum += std::max(0, ToInt32(count));
    return sum;
}

json::object LeaderOf(const Server &server, int commander) {
    int level = 1;
    for (const json::value &known : Node(server.world.player.if_contains("commanders")).Elements())
        if (ToInt32(Node(known)["id"]) == commander) level = std::max(1, ToInt32(Node(known)["level"]));
    return {{"id", commander}, {"level", level}};
}

double LoadOf(const Server &server, Node troops) {
    double sum = 0;
    for (const json::value &troop : Configured(server, "troops").Elements())
        sum +=
            ToDouble(Node(troop)["load"]) * ToDouble(troops[ToUtf8(Node(troop)["tier"])][ToUtf8(Node(troop)["type"])]);
    return sum;
}

static void Change(Server &server, Node troops, int sign) {
    json::object &home = Troops(server);
    for (const auto &[tier, types] : troops.Members()) {
        json::value &ofTier = home[tier];
        if (!ofTier.is_object()) ofTier = json::object();
        for (const auto &[type, count] : Node(types).Members()) {
            json::value &known = ofTier.as_object()[type];
            known = ToInt32(known.is_null() ? Node() : Node(known)) + sign * ToInt32(count);
        }
    }
    server.Push("onRefreshTroops", ToText(server.world.events["onRefreshTroops"]));
}

const char *Leave(Server &server, Node troops, int commander) {
    const json::value home = Troops(server);
    for (const auto &[tier, types] : troops.Members())
        for (const auto &[type, count] : Node(types).Members())
            if (ToInt32(count) < 0 || ToInt32(count) > ToInt32(Node(home)[tier][type]))
                return "There are no such troops.";
    if (!IsHome(server, commander)) return "Cannot modify active marches amount";
    Change(server, troops, -1);
    SetCommander(server, commander, "inMarch");
    return "";
}

void ComeHome(Server &server, Node troops, int commander) {
    if (troops) Change(server, troops, 1);
    SetCommander(server, commander, "resting");
}

void SendArmy(Server &server, Type type, QPoint from, QPoint to, int seconds, Army army) {
    for (const auto &detail : MakeMarch(server, type, json::value(server.world.user), from, to, seconds))
        army.march[detail.key()] = detail.value();
    const int id = ToInt32(army.march["id"]), time = ToInt32(army.march["real_time"]);
    server.Push("onRefreshMarch", ToText(army.march));
    ShowOnMap(server, army.march);
    server.world.armies[id] = std::move(army);
    server.Start("army " + std::to_string(id), time, [&server, id] { Arrive(server, id); });
}

bool HurryArmy(Server &server, int id, double part) {
    const auto army = server.world.armies.find(id);
    const auto job = server.jobs.find("army " + std::to_string(id));
    if (army == server.world.armies.end() || job == server.jobs.end()) return false;
    const int left = std::max(1, static_cast<int>((job->second.end - FrameLoop::Now()) * (1 - part)));
    server.Start(job->first, left, job->second.finish);
    Tell(server, army->second, left);
    return true;
}

bool TurnBack(Server &server, int id) {
    const auto job = server.jobs.find("army " + std::to_string(id));
    if (job == server.jobs.end() || !server.world.armies.contains(id)) return false;
    const double left = job->second.end - FrameLoop::Now();
    server.jobs.erase(job);
    Army army = std::move(server.world.armies.extract(id).mapped());
    const auto type = static_cast<Type>(ToInt32(army.march["type"]));
    const int gone = ToInt32(army.march["real_time"]) - static_cast<int>(left);
    const QPoint start = Home(server), end(ToInt32(army.march["xFinish"]), ToInt32(army.march["yFinish"]));
    const QPoint place = March::Way(start, end).PlaceAt(gone / ToDouble(army.march["real_time"])).toPoint();
    TellRefresh(server, "onRefreshMarch", {{"id", id}, {"type", static_cast<int>(type)}, {"time_left", 0}});
    GoHome(server, std::move(army), ReturnOf(type), place, std::max(1, gone));
    return true;
}

void UpdateArmies(Server &server) {
    json::array marches, gatherings;
    const auto left = [&server](const std::string &job) {
        const auto known = server.jobs.find(job);
        return known == server.jobs.end() ? 0 : known->second.TimeLeft();
    };
    for (auto &[id, army] : server.world.armies) {
        army.march["time_left"] = left("army " + std::to_string(id));
        marches.push_back(army.march);
    }
    for (auto &[id, entry] : server.world.gatherings) {
        if (!id) continue; // that of the alliance's resource centre
        json::object gathering = entry.gathering;
        gathering["time_left"] = left("gathering " + std::to_string(id));
        gathering["current_amount"] = static_cast<int>((FrameLoop::Now() - entry.began) * ToDouble(gathering["speed"]));
        gatherings.push_back(std::move(gathering));
    }
    server.world.player["activeMarches"] = std::move(marches);
    server.world.player["gatherings"] = std::move(gatherings);
    UpdateRallies(server);
}

// ---- The neighbours

namespace {

// One who lives near the player and belongs to the Ravens.
json::object Enemy() {
    return {{"id", 9001},
            {"name", "Kim"},
            {"side", 2},
            {"avatarId", 5},
            {"allianceId", 22},
            {"allianceAcronym", "RVN"},
            {"allianceName", "Ravens"}};
}

void ComeAtPlayer(Server &server, Type type, Node player, QPoint from, json::object troops,
                  std::function<void()> arrive) {
    const json::object march = MakeMarch(server, type, player, from, Home(server), 60);
    ShowOnMap(server, march);
    const int id = ToInt32(march.at("id"));
    TellRefresh(server, "onRefreshIncomingMarch",
                {{"id", id},
                 {"type", static_cast<int>(type)},
                 {"time_left", 60},
                 {"real_time", 60},
                 {"targetCoordinates", PlaceAs(Home(server))},
                 {"playerName", *player["name"]},
                 {"allianceName", *player["allianceName"]},
                 {"allianceAcronym", *player["allianceAcronym"]},
                 {"playerCoordinates", PlaceAs(from)},
                 {"estimatedTroopsNumber", SizeOf(json::value(troops))},
                 {"commanderId", 4},
                 {"commanderLevel", 9},
                 {"playerSide", *player["side"]},
                 {"avatarId", *player["avatarId"]},
                 {"researches", {{"12", 4}, {"14", 2}}},
                 {"troops", std::move(troops)}});
    server.Start("visit " + std::to_string(id), 60, [&server, id, type, arrive = std::move(arrive)] {
        TellRefresh(server, "onFinishIncomingMarch", {{"id", id}, {"type", static_cast<int>(type)}});
        arrive();
    });
}

QPoint EnemyCity(const Server &server) { return Home(server) + QPoint(44, 12); }

// Young cities are left alone, and so are those under a peace shield: who is on the way then turns back.
bool IsSpared(const Server &server) {
    constexpr int young = 5;
    return LevelOfBuilding(server, BuildingsTypes::CASTLE) < young || IsShielded(server);
}

void Spy(Server &server) {
    if (IsSpared(server)) return;
    ComeAtPlayer(server, Type::Scout, json::value(Enemy()), EnemyCity(server), {}, [&server] {
        if (!IsSpared(server)) ReportScouted(server, Enemy());
    });
}

void Raid(Server &server) {
    if (IsSpared(server)) return;
    const json::value troops{{"1", {{"1", 300}, {"3", 120}}}};
    ComeAtPlayer(server, Type::Attack, json::value(Enemy()), EnemyCity(server), troops.as_object(), [&server, troops] {
        if (IsSpared(server)) return;
        const int defender = ToInt32(Node(server.world.player.if_contains("commanderRoles"))["2"]);
        Fighters raiders{{Enemy(), EnemyCity(server), {{"id", 4}, {"level", 9}, {"rank", 1}}}},
            own{PlayerAs(server, json::value(Troops(server)), IsHome(server, defender) ? defender : 0)};
        raiders[0].sent.UpdateFromJson(troops);
        const bool isWon = Fight(server, raiders, own);
        Troops(server) = own[0].Left().ToJson();
        server.Push("onRefreshTroops", ToText(server.world.events["onRefreshTroops"]));
        Suffer(server, own[0], "defender", isWon);
        const json::object loot = isWon ? json::object{{"4", 2000}} : json::object();
        if (isWon) AddResource(server, "4", -2000);
        ReportBattle(server, "attack", "Player", Home(server), isWon ? "attacker" : "defender", raiders, own, loot);
    });
}

void Help(Server &server) {
    const json::object ally = Member(server, 2);
    const QPoint city =
        Game::m_Kingdoms
            .GetGridPositionFromRealKingdom(ToInt32(ally.at("displayedX")), ToInt32(ally.at("displayedY")),
                                            ToInt32(server.world.user["k"]))
            .toPoint();
    const json::object troops{{"1", {{"1", 240}, {"2", 160}}}};
    ComeAtPlayer(server, Type::Reinforce, json::value(ally), city, troops, [&server, ally, troops] {
        json::object record{{"player", ally},
                            {"coordinates", {{"x", 312}, {"y", 468}, {"k", server.world.user["k"]}}},
                            {"troops", troops},
                            {"troopsCount", 400},
                            {"commander", {{"id", 2}, {"level", 9}}}};
        server.Push("onUpdateReinforcementsReceived", ToText(json::array{record}));
        json::array &received = server.world.player["reinforcementsReceived"].as_array();
        for (const json::value &known : received)
            if (*Node(known)["player"]["id"] == ally.at("id")) return;
        received.push_back(std::move(record));
        TellEmbassy(server, "onReinforcementsReceived");
    });
}

} // namespace

void WageWar(Server &server, int turn) {
    static constexpr void (*deeds[])(Server &) = {CallToRally, Spy, Help, Raid, [](Server &) {}};
    server.Start("war", 60, [&server, turn] {
        if (HasCompany(server)) deeds[turn % std::ssize(deeds)](server);
        WageWar(server, turn + 1);
    });
}

static const Routes routes = {
    {"city.cityHandler.startMarch", StartMarch},
    {"city.cityHandler.goHome", CallBack},
    {"map.mapHandler.isMonumentGathered", IsMonumentGathered},
    {"city.cityHandler.getTargetEmbassy", GetTargetEmbassy},
    {"city.cityHandler.recallReinforcements", RecallReinforcements},
    {"city.cityHandler.releaseReinforcements", ReleaseReinforcements},
    {"city.cityHandler.releaseReinforcingMember", ReleaseMember},
};

} // namespace practice
