// Commanders: recruitment, progress, equipment, supplies and presets. The definitions, not the client, set the prices.
#include "city/construction/Requirements.h"
#include "practice/Belongings.h"
#include "practice/Commanders.h"
#include "practice/Construction.h"
#include "practice/Jobs.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

json::object *Find(json::value &list, std::string_view key, int id) {
    for (json::value &entry : list.as_array())
        if (ToInt32(Node(std::as_const(entry))[key]) == id) return &entry.as_object();
    return nullptr;
}

int Number(const json::object &entry, std::string_view key) { return ToInt32(Node(entry.if_contains(key))); }

json::object *Commander(Server &server, Node id) { return Find(server.world.player["commanders"], "id", ToInt32(id)); }
bool PaySilver(Server &server, std::int64_t amount) {
    const json::value price = json::object{{"5", amount}}; // silver's number
    return Pay(server, price);
}
Node DefinitionOf(const Server &server, int commander) {
    return Node(server.world.configuration.if_contains("commanders"))[std::to_string(commander)];
}
void PushCommander(Server &server, const json::object &commander) { server.Push("onRefreshCommander", commander); }

// ---- Growth

bool SpendParts(Server &server, Node level, Node talent) {
    const std::string part = ToUtf8(talent["item"]);
    const int needed = ToInt32(level["requirements"]);
    if (!level || ToInt32(Node(server.world.player["items"])[part]) < needed) return false;
    AddItems(server, part, -needed);
    return true;
}

void AddCommander(Server &server, int id) {
    json::array &all = server.world.player["commanders"].as_array();
    all.push_back({{"id", id},
                   {"level", 1},
                   {"xp", 0},
                   {"sp", *DefinitionOf(server, id)["levels"]["1"]["totalSkillPoints"]},
                   {"rank", 1},
                   {"rankPoints", 0},
                   {"skills", json::object()},
                   {"talents", {{"1", 1}}},
                   {"status", "resting"}});
    PushCommander(server, all.back().as_object());
}

json::object Recruit(Server &server, Node body) {
    const int id = ToInt32(body["commanderId"]);
    const Node definition = DefinitionOf(server, id), talent = definition["talents"]["1"];
    if (!definition || CommanderOf(server, id)) return Failure("This commander can't be recruited.");
    if (!SpendParts(server, talent["levels"]["1"], talent)) return Failure("You don't have enough parts.");
    AddCommander(server, id);
    return Success();
}

json::object UpgradeTalent(Server &server, Node body) {
    json::object *commander = Commander(server, body["commanderId"]);
    const std::string slot = ToUtf8(body["talent"]);
    if (!commander) return Failure("Recruit this commander first.");
    json::object &talents = (*commander)["talents"].as_object();
    const int level = Number(talents, slot);
    const Node talent = DefinitionOf(server, Number(*commander, "id"))["talents"][slot];
    if (level < 1 || !SpendParts(server, talent["levels"][std::to_string(level + 1)], talent))
        return Failure("You don't have enough parts.");
    talents[slot] = level + 1;
    PushCommander(server, *commander);
    return Success();
}

json::object SpendSkillPoints(Server &server, Node body) {
    json::object *commander = Commander(server, body["commanderId"]);
    if (!commander) return Failure("Recruit this commander first.");
    int sum = 0;
    for (const auto &[skill, points] : body["skills"].Members()) sum += std::max(0, ToInt32(points));
    const int left = Number(*commander, "sp") - sum;
    if (left < 0) return Failure("You don't have enough skill points.");
    json::object &skills = (*commander)["skills"].as_object();
    for (const auto &[skill, points] : body["skills"].Members())
        skills[skill] = Number(skills, skill) + std::max(0, ToInt32(points));
    (*commander)["sp"] = left;
    PushCommander(server, *commander);
    return Success();
}

// Adds experience, which raises the level up to the rank's highest.
void AddExperienceTo(json::object &commander, Node definition, std::int64_t experience) {
    const Node levels = definition["levels"];
    const Node nextRank = definition["ranks"][std::to_string(Number(commander, "rank") + 1)];
    const int cap = ToInt32(nextRank ? nextRank["level"] : definition["maxLevel"]);
    std::int64_t has = ToInt64(commander["xp"]) + experience;
    int level = Number(commander, "level"), points = Number(commander, "sp");
    for (; level < cap; ++level) {
        const Node next = levels[std::to_string(level + 1)];
        if (!next || has < ToInt64(next["requiredXp"])) break;
        has -= ToInt64(next["requiredXp"]);
        points += ToInt32(next["rewards"]["sp"]);
    }
    commander["level"] = level;
    commander["sp"] = points;
    commander["xp"] = level < cap ? has : 0;
}

// Each promotion unlocks the next talent.
void AddRankPoints(json::object &commander, Node definition, int points) {
    const int rank = Number(commander, "rank"), has = Number(commander, "rankPoints") + points,
              needed = ToInt32(definition["ranks"][std::to_string(rank + 1)]["pointsRequired"]);
    if (needed == 0 || has < needed) {
        commander["rankPoints"] = has;
        return;
    }
    commander["rank"] = rank + 1;
    commander["rankPoints"] = has - needed;
    json::object &talents = commander["talents"].as_object();
    for (int slot = 1; slot <= 4; ++slot)
        if (!talents.contains(std::to_string(slot))) {
            talents[std::to_string(slot)] = 1;
            break;
        }
}

// ---- Equipment

json::object *Piece(Server &server, int id) { return Find(server.world.player["equipment"], "id", id); }

Node EquipmentDefinition(const Server &server, int id) {
    for (const auto &[group, pieces] : Node(server.world.configuration.if_contains("heroEquipment")).Members())
        if (const Node found = Node(pieces)[std::to_string(id)]) return found;
    return {};
}

void TakeOff(json::object &piece) {
    piece["commanderId"] = 0;
    piece["equipped"] = false;
}

bool PutOn(Server &server, int id, int slot, int commander) {
    json::object *piece = Piece(server, id);
    if (!piece || !Find(server.world.player["commanders"], "id", commander)) return false;
    const std::string type = ToUtf8(EquipmentDefinition(server, id)["type"]);
    for (json::value &other : server.world.player["equipment"].as_array())
        if (Number(other.as_object(), "commanderId") == commander && Number(other.as_object(), "slot") == slot
            && ToUtf8(EquipmentDefinition(server, Number(other.as_object(), "id"))["type"]) == type)
            TakeOff(other.as_object());
    (*piece)["commanderId"] = commander;
    (*piece)["slot"] = slot;
    (*piece)["equipped"] = true;
    return true;
}

void TakeAllOff(Server &server, int commander) {
    for (json::value &piece : server.world.player["equipment"].as_array())
        if (Number(piece.as_object(), "commanderId") == commander) TakeOff(piece.as_object());
}

json::object Equip(Server &server, Node body) {
    return PutOn(server, ToInt32(body["equipmentId"]), ToInt32(body["slot"]), ToInt32(body["commanderId"]))
               ? Success()
               : Failure("You don't have enough of this.");
}

json::object Unequip(Server &server, Node body) {
    json::object *piece = Piece(server, ToInt32(body["equipmentId"]));
    if (!piece) return Failure("You don't have enough of this.");
    TakeOff(*piece);
    return Success();
}

json::object UnequipAll(Server &server, Node body) {
    TakeAllOff(server, ToInt32(body["commanderId"]));
    return Success();
}

json::object AutoEquip(Server &server, Node body) {
    for (const auto &[id, slot] : body["equipment"].Members())
        PutOn(server, ToInt32(json::value(id)), ToInt32(slot), ToInt32(body["commanderId"]));
    return Success();
}

struct Upgrade {
    int pieces = 0, seconds = 0;
    std::int64_t silver = 0;
};
Upgrade CostOf(Node definition, int from, int to) {
    Upgrade cost;
    for (int level = from + 1; level <= to; ++level) {
        const Node step = definition["levels"][std::to_string(level)];
        cost.pieces += ToInt32(step["requirements"]);
        cost.silver += ToInt64(step["silver"]);
        cost.seconds += ToInt32(step["time"]);
    }
    return cost;
}

void SetLevel(Server &server, int id, int level) {
    json::object *piece = Piece(server, id);
    if (!piece) return;
    (*piece)["level"] = level;
    server.Push("onRefreshEquipment", *piece);
}

// Pays for the upgrade; empty if the player can't.
std::optional<Upgrade> BeginUpgrade(Server &server, Node body) {
    const int id = ToInt32(body["equipmentId"]), level = ToInt32(body["level"]);
    json::object *piece = Piece(server, id);
    const Node definition = EquipmentDefinition(server, id);
    if (!piece || level <= Number(*piece, "level") || level > ToInt32(definition["maxLevel"])) return {};
    const Upgrade cost = CostOf(definition, Number(*piece, "level"), level);
    const int left = Number(*piece, "amount") - cost.pieces;
    if (left < 0 || !PaySilver(server, cost.silver)) return {};
    (*piece)["amount"] = left;
    server.Push("onRefreshEquipment", *piece);
    return cost;
}

constexpr const char *upgradeJob = "upgradeEquipment", *upgradeTimer = "upgradeEquipmentTimer";

json::object UpgradeEquipment(Server &server, Node body) {
    if (server.jobs.contains(upgradeJob)) return Failure("The smith is busy.");
    const int id = ToInt32(body["equipmentId"]), level = ToInt32(body["level"]);
    const auto cost = BeginUpgrade(server, body);
    if (!cost) return Failure("You don't have what this takes.");
    const json::object timer{{"time_left", cost->seconds},
                             {"real_time", cost->seconds},
                             {"details", {{"id", id}, {"level", level}}},
                             {"helps_requested", 0},
                             {"helps_received", 0}};
    server.world.player[upgradeTimer] = timer;
    server.Schedule(upgradeJob, cost->seconds, [&server, id, level] {
        server.world.player.erase(upgradeTimer);
        SetLevel(server, id, level);
        server.Push("onFinishEquipmentTimer", "{}");
    });
    return Success(json::object{{upgradeTimer, timer}});
}

json::object InstantUpgradeEquipment(Server &server, Node body) {
    const json::object *piece = Piece(server, ToInt32(body["equipmentId"]));
    InstantBuildCosts costs;
    costs.Read(Node(server.world.configuration.if_contains("instantBuild")));
    // Only the last level's time counts.
    const int level = ToInt32(body["level"]),
              seconds = piece ? CostOf(EquipmentDefinition(server, Number(*piece, "id")), level - 1, level).seconds : 0;
    const int gold = costs.ToFinish(seconds).value_or(0);
    if (Gold(server) < gold) return Failure("You don't have enough gold.");
    if (!BeginUpgrade(server, body)) return Failure("You don't have what this takes.");
    AddGold(server, -gold);
    SetLevel(server, ToInt32(body["equipmentId"]), ToInt32(body["level"]));
    return Success();
}

// ---- Supplies

json::object *Stack(Server &server, int id, int level) {
    for (json::value &entry : server.world.player["supplies"].as_array()) {
        json::object &supply = entry.as_object();
        if (Number(supply, "id") == id && Number(supply, "level") == level && !supply.contains("finishAt"))
            return &supply;
    }
    return nullptr;
}

void AddSupplies(Server &server, int id, int level, int amount, bool isPushed = true) {
    json::array &all = server.world.player["supplies"].as_array();
    if (!Stack(server, id, level)) all.push_back({{"id", id}, {"level", level}, {"amount", 0}});
    json::object &stack = *Stack(server, id, level);
    stack["amount"] = std::max(0, Number(stack, "amount") + amount);
    if (amount > 0 && isPushed) server.Push("onRefreshSupply", stack);
    for (std::size_t i = all.size(); i-- > 0;)
        if (Number(all[i].as_object(), "amount") < 1) all.erase(all.begin() + static_cast<std::ptrdiff_t>(i));
}

// Removes expired supplies and returns the others.
json::array &LastingSupplies(Server &server) {
    json::array &all = server.world.player["supplies"].as_array();
    for (auto supply = all.begin(); supply != all.end();) {
        const Node end = Node(*supply)["finishAt"];
        supply = end && ToInt64(end) <= SecondsSince1970() ? all.erase(supply) : supply + 1;
    }
    return all;
}

// Takes a running supply out of its slot. If an equal one already runs in no slot, that one lasts longer instead.
void TakeOut(json::array &all, json::object &supply) {
    supply["commanderId"] = 0;
    const auto isEqual = [&](json::value &entry) {
        const json::object &other = entry.as_object();
        return &other != &supply && other.contains("finishAt") && Number(other, "commanderId") == 0
               && Number(other, "id") == Number(supply, "id") && Number(other, "level") == Number(supply, "level");
    };
    const auto equal = std::ranges::find_if(all, isEqual);
    if (equal == all.end()) return;
    supply["finishAt"] = ToInt64(supply["finishAt"]) + ToInt64(equal->as_object()["finishAt"]) - SecondsSince1970();
    all.erase(equal);
}

json::object EquipSupply(Server &server, Node body) {
    const int id = ToInt32(body["id"]), level = ToInt32(body["level"]), slot = ToInt32(body["slot"]),
              commander = ToInt32(body["commanderId"]);
    json::array &all = LastingSupplies(server);
    json::object *worn = nullptr, *running = nullptr;
    for (json::value &entry : all) {
        json::object &supply = entry.as_object();
        const int wearer = Number(supply, "commanderId");
        if (wearer == commander && wearer != 0 && Number(supply, "slot") == slot) worn = &supply;
        if (wearer == 0 && supply.contains("finishAt") && Number(supply, "id") == id
            && Number(supply, "level") == level)
            running = &supply;
    }
    const Node definition = Node(server.world.configuration.if_contains("supplies"))[std::to_string(id)];
    const double percent = 100 + BonusOf(server, SentBonuses::SuppliesActiveTime, 0),
                 duration = ToDouble(definition["levels"][std::to_string(level)]["duration"]) * percent / 100;
    std::int64_t finish = SecondsSince1970() + static_cast<std::int64_t>(duration);
    const bool isEqual = worn && Number(*worn, "id") == id && Number(*worn, "level") == level;
    if (running && isEqual) { // the equipped one gets the remaining time of both
        finish = ToInt64((*running)["finishAt"]) + ToInt64((*worn)["finishAt"]) - SecondsSince1970();
        (*worn)["finishAt"] = finish;
        all.erase(std::ranges::find(all, running, [](json::value &entry) { return &entry.as_object(); }));
        return Success(json::object{{"finishAt", finish}});
    }
    if (running) {
        finish = ToInt64((*running)["finishAt"]);
        (*running)["commanderId"] = commander;
        (*running)["slot"] = slot;
    } else if (!Stack(server, id, level)) {
        return Failure("You don't have enough of this.");
    }
    if (isEqual) {
        finish += ToInt64((*worn)["finishAt"]) - SecondsSince1970();
        (*worn)["finishAt"] = finish;
    } else if (worn) {
        TakeOut(all, *worn);
    }
    if (running) return Success(json::object{{"finishAt", finish}});
    if (!isEqual)
        all.push_back({{"id", id},
                       {"level", level},
                       {"amount", 1},
                       {"commanderId", commander},
                       {"slot", slot},
                       {"finishAt", finish}});
    AddSupplies(server, id, level, -1);
    return Success(json::object{{"finishAt", finish}});
}

json::object UnequipSupply(Server &server, Node body) {
    json::array &all = LastingSupplies(server);
    const auto worn = std::ranges::find_if(all, [&](const json::value &entry) {
        return Number(entry.as_object(), "commanderId") == ToInt32(body["commanderId"])
               && Number(entry.as_object(), "slot") == ToInt32(body["slot"]);
    });
    if (worn != all.end()) TakeOut(all, worn->as_object());
    return Success();
}

json::object CraftSupply(Server &server, Node body) {
    const int id = ToInt32(body["id"]), level = ToInt32(body["level"]);
    const Node levels = Node(server.world.configuration.if_contains("supplies"))[std::to_string(id)]["levels"];
    std::int64_t silver = 0, wanted = 1; // copies of the current level
    for (int target = level; target > 1 && wanted > 0; --target) {
        const Node step = levels[std::to_string(target)];
        const int used = ToInt32(body["consumed"][std::to_string(target - 1)]);
        const json::object *stack = Stack(server, id, target - 1);
        if (!step || used < 0 || used > (stack ? Number(*stack, "amount") : 0))
            return Failure("You don't have enough of this.");
        silver += wanted * ToInt32(step["silver"]);
        wanted = wanted * ToInt32(step["requirements"]) - used;
    }
    if (wanted != 0) return Failure("These materials don't fit.");
    if (!PaySilver(server, silver)) return Failure("You don't have enough silver.");
    for (const auto &[from, amount] : body["consumed"].Members())
        AddSupplies(server, id, ToInt32(json::value(from)), -ToInt32(amount));
    AddSupplies(server, id, level, 1);
    return Success();
}

// ---- Presets

json::object &Presets(Server &server, const std::string &commander) {
    json::object &all = server.world.player["presets"].as_object()["commander"].as_object();
    if (!all.contains(commander)) all[commander] = json::object();
    return all[commander].as_object();
}

json::object SavePreset(Server &server, Node body) {
    const Node contents = body["preset"];
    const json::object preset{{"name", ToUtf8(body["name"])}, {"preset", contents ? *contents : json::value()}};
    const std::string slot = ToUtf8(body["slot"]), type = ToUtf8(body["type"]);
    if (type == "march") server.world.player["presets"].as_object()["march"].as_object()[slot] = preset;
    if (type == "commander") Presets(server, ToUtf8(body["commanderId"]))[slot] = preset;
    return Success();
}

void UseOnCommander(Server &server, Node item, int amount, Node body) {
    const std::string category = ToUtf8(item["category"]), slot = ToUtf8(body["slot"]);
    if (const Node part = body["talentPartId"]) AddItems(server, ToUtf8(part), amount);
    json::object *commander = Commander(server, body["commanderId"]);
    if (!commander) return;
    const int id = Number(*commander, "id");
    const Node definition = DefinitionOf(server, id);
    const auto freeSkills = [&] {
        (*commander)["skills"] = json::object();
        (*commander)["sp"] = *definition["levels"][std::to_string(Number(*commander, "level"))]["totalSkillPoints"];
    };
    if (category == "lordXp") {
        AddExperienceTo(*commander, definition, std::int64_t{amount} * ToInt64(item["amount"]));
    } else if (category == "rankPoints") {
        AddRankPoints(*commander, definition, amount * std::max(1, ToInt32(item["amount"])));
    } else if (category == "resetHeroSkills" || category == "resetCommanderSkills") {
        freeSkills();
    } else if (category == "resetHeroPreset") {
        Presets(server, std::to_string(id)).erase(slot);
    } else if (category == "equipHeroPreset") {
        const Node preset = Node(Presets(server, std::to_string(id)).if_contains(slot))["preset"];
        if (!preset) return;
        freeSkills();
        int spent = 0;
        json::object skills;
        for (const auto &[skill, level] : preset["skills"].Members()) {
            skills[skill] = ToInt32(level);
            spent += ToInt32(level);
        }
        (*commander)["skills"] = skills;
        (*commander)["sp"] = std::max(0, Number(*commander, "sp") - spent);
        TakeAllOff(server, id);
        for (const auto &[piece, place] : preset["equipment"].Members())
            PutOn(server, ToInt32(json::value(piece)), ToInt32(place), id);
    } else {
        return;
    }
    PushCommander(server, *commander);
}

void AddPieces(Server &server, int id, int amount) {
    json::array &all = server.world.player["equipment"].as_array();
    if (!Piece(server, id))
        all.push_back({{"id", id}, {"level", 1}, {"amount", 0}, {"commanderId", 0}, {"slot", 1}, {"equipped", false}});
    json::object &piece = *Piece(server, id);
    piece["amount"] = Number(piece, "amount") + amount;
    server.Push("onRefreshEquipment", piece);
}

// Stores a chest's contents. The client adds new supplies itself.
void KeepChestContents(Server &server, Node found) {
    for (const json::value &piece : found["chestEquipment"].Elements())
        AddPieces(server, ToInt32(Node(piece)["id"]), ToInt32(Node(piece)["amount"]));
    for (const json::value &supply : found["supplies"].Elements())
        AddSupplies(server, ToInt32(Node(supply)["id"]), 1, ToInt32(Node(supply)["amount"]), false);
}

} // namespace

Node CommanderOf(const Server &server, int id) {
    for (const json::value &known : Node(server.world.player.if_contains("commanders")).Elements())
        if (ToInt32(Node(known)["id"]) == id) return known;
    return {};
}

void RecruitForLevels(Server &server) {
    const Node researches = server.world.events.if_contains("onRefreshResearches");
    for (const auto &[key, definition] : Node(server.world.configuration.if_contains("commanders")).Members()) {
        const Node source = Node(definition)["summon"], building = source["building"], research = source["research"];
        const int needed = ToInt32(research ? research["researchLevel"] : building["buildingLevel"]),
                  has = research ? ToInt32(researches[ToUtf8(research["researchId"])])
                                 : LevelOfBuilding(server, ToInt32(building["buildingId"]));
        if (const int id = KeyTo<int>(key); needed > 0 && has >= needed && !CommanderOf(server, id))
            AddCommander(server, id);
    }
}

void AddExperience(Server &server, int id, std::int64_t experience) {
    json::object *commander = Find(server.world.player["commanders"], "id", id);
    if (!commander || !experience) return;
    AddExperienceTo(*commander, DefinitionOf(server, id), experience);
    PushCommander(server, *commander);
}

void UseForCommanders(Server &server, Node body, Node found) {
    const Node item = Node(server.world.configuration.if_contains("gameItems"))[ToUtf8(body["id"])];
    const int amount = std::max(1, ToInt32(body["amount"]));
    KeepChestContents(server, found);
    if (const Node piece = item["equipmentId"]) AddPieces(server, ToInt32(piece), amount);
    if (const Node supply = item["supplyId"]) AddSupplies(server, ToInt32(supply), 1, amount);
    UseOnCommander(server, item, amount, body);
}

static const Routes routes = {
    {"city.commanderHandler.create", Recruit},
    {"city.commanderHandler.upgradeTalent", UpgradeTalent},
    {"city.commanderHandler.useHeroSkillPoints", SpendSkillPoints},
    {"city.heroHandler.equip", Equip},
    {"city.heroHandler.unequip", Unequip},
    {"city.heroHandler.unequipAll", UnequipAll},
    {"city.heroHandler.autoEquip", AutoEquip},
    {"city.heroHandler.upgradeEquipment", UpgradeEquipment},
    {"city.heroHandler.instantUpgradeEquipment", InstantUpgradeEquipment},
    {"city.heroHandler.equipSupply", EquipSupply},
    {"city.heroHandler.unequipSupply", UnequipSupply},
    {"city.heroHandler.upgradeSupply", CraftSupply},
    {"city.presetsHandler.save", SavePreset},
};

} // namespace practice
