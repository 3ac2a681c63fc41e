// University, barracks, hospital, prison camp and tavern: the jobs there, their costs and results.
#include "city/BuildingsTypes.h"
#include "city/City.h"
#include "city/construction/Requirements.h"
#include "practice/Battlefield.h"
#include "practice/Belongings.h"
#include "practice/Commanders.h"
#include "practice/Construction.h"
#include "practice/Fights.h"
#include "practice/Jobs.h"
#include "practice/Quests.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include "research/ResearchTypes.h"
#include "research/Troop.h"
#include "research/TroopsData.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"

namespace practice {

using namespace ConvertJson;

namespace {

// ---- Time and gold. The client's price must be close to the one calculated here, which lacks a few of its bonuses.

int GoldFor(Server &server, double seconds) {
    InstantBuildCosts costs;
    costs.Read(server.world.configuration["instantBuild"]);
    return costs.ToFinish(static_cast<int>(seconds)).value_or(0);
}

std::string_view CheckGoldPrice(Server &server, int requested, double seconds) {
    if (requested < GoldFor(server, seconds * 0.8) || requested > GoldFor(server, seconds * 1.2))
        return "The price has changed.";
    return Gold(server) < requested ? "You don't have enough gold." : "";
}

// ---- Research

int LevelOf(const Server &server, const std::string &research) {
    return ToInt32(Node(server.world.events.if_contains("onRefreshResearches"))[research]);
}

void SetLevel(Server &server, const std::string &type, int level) {
    json::object &levels = server.world.events["onRefreshResearches"].as_object();
    levels[type] = level;
    server.Push("onRefreshResearches", {{type, level}});
    const Node definition = Node(server.world.configuration["researches"])[type][std::to_string(level)];
    AddPower(server, ToInt64(definition["rewards"]["power"]));
    AddBonus(server, ResearchTypes::entries[std::stoi(type)].stringId, ToInt32(definition["bonus"]));
    CountAction(server, {"research", type});
    RecruitForLevels(server);
}

json::object StartResearch(Server &server, Node body) {
    const std::string type = ToUtf8(body["researchType"]), level = ToUtf8(body["level"]);
    const Node definition = Node(server.world.configuration["researches"])[type][level];
    if (!definition || ToInt32(body["level"]) != LevelOf(server, type) + 1)
        return Failure("There is no such research.");
    for (const auto &[needed, least] : definition["requirements"]["researches"].Members())
        if (LevelOf(server, needed) < ToInt32(least)) return Failure("This needs another research first.");
    const double seconds = Shortened(server, SentBonuses::Research, ToDouble(definition["timeToComplete"]));
    const auto finish = [&server, type, level] { SetLevel(server, type, std::stoi(level)); };
    const bool isInstant = static_cast<bool>(body["goldCost"]);
    const int gold = ToInt32(body["goldCost"]);
    if (isInstant) {
        if (const auto refusal = CheckGoldPrice(server, gold, seconds); !refusal.empty()) return Failure(refusal);
    } else if (server.jobs.contains("research")) {
        return Failure("The university is busy.");
    }
    if (const std::string_view refusal = PayRequirements(server, definition["requirements"]); !refusal.empty())
        return Failure(refusal);
    if (isInstant) {
        AddGold(server, -gold);
        finish();
        return Success();
    }
    StartJob(server, "research",
             {{"time_left", std::lround(seconds)},
              {"real_time", std::lround(seconds)},
              {"type", std::stoi(type)},
              {"level", std::stoi(level)},
              {"helps_requested", 0}},
             finish);
    return Success();
}

// ---- Troops, by where they are

struct Place {
    const char *event, *key;
};
constexpr Place inCity{"onRefreshTroops", "troops"}, inHospital{"onRefreshTroopsInjured", "troopsInjured"},
    inPrison{"onRefreshTroopsImprisoned", "troops"}, onBattlefield{"onRefreshAvALostTroops", "troops"};

TroopsData TroopsAt(const Server &server, const Place &place) {
    TroopsData troops;
    troops.UpdateFromJson(Node(server.world.events.if_contains(place.event))[place.key]);
    return troops;
}

void Add(Server &server, const Place &place, const TroopsData &added, int sign = 1) {
    TroopsData troops = TroopsAt(server, place);
    for (const auto &[tier, type, count] : added.troops) troops.AddTroop(tier, type, sign * count);
    server.world.events[place.event] = {{place.key, troops.ToJson()}};
    server.Push(place.event, ToText(server.world.events[place.event]));
    if (&place == &onBattlefield) BattleOf(server.world)["lostTroops"] = troops.ToJson();
}

bool HasAll(const Server &server, const Place &place, const TroopsData &wanted) {
    const TroopsData there = TroopsAt(server, place);
    return wanted.totalTroopsCount > 0 && std::ranges::all_of(wanted.troops, [&](const TroopsData::TroopData &entry) {
               return entry.count >= 0 && entry.count <= there.Count(entry.tier, entry.type);
           });
}

std::optional<Troop> KindOf(Server &server, std::uint32_t tier, std::uint32_t type) {
    for (const json::value &entry : Node(server.world.configuration["troops"]).Elements()) {
        Troop troop;
        troop.Read(entry);
        if (troop.Tier == tier && troop.Type == type) return troop;
    }
    return {};
}

// Adds the costs of `count` troops, minus what was paid for each before, by the resources' numbers.
void AddCosts(json::object &sum, const Troop::Costs &costs, std::int64_t count, const Troop::Costs &paid = {}) {
    for (const auto &[resource, amount] : costs) {
        const auto kind = std::ranges::find(ResourcesTypes::stringId, resource) - ResourcesTypes::stringId.begin();
        json::value &total = sum[std::to_string(kind)];
        const std::int64_t each = std::max<std::int64_t>(0, std::int64_t{amount} - paid.Get(resource));
        total = (total.is_int64() ? total.get_int64() : 0) + count * each;
    }
}

TroopsData RequestedTroops(Node body) {
    TroopsData troops;
    const JsonPtr written = ParseJson(ToUtf8(body["troops"]));
    troops.UpdateFromJson(written);
    return troops;
}

json::object Train(Server &server, Node body) {
    const std::uint32_t tier = ToUInt32(body["tier"]), type = ToUInt32(body["type"]),
                        from = ToUInt32(body["upgradeFrom"]);
    const int amount = ToInt32(body["amount"]), gold = ToInt32(body["goldCost"]);
    const std::optional<Troop> troop = KindOf(server, tier, type), before = KindOf(server, from, type);
    if (!troop || amount < 1 || (from && (!before || from >= tier))) return Failure("You don't have these troops.");
    if (tier > 1 && !LevelOf(server, std::to_string(Troop::GetResearchTypeForTier(tier, type))))
        return Failure("You have to research these troops first.");
    constexpr int trainCapacity = 64;
    const Node more = Node(server.world.events["onRefreshBonuses"])[std::to_string(trainCapacity)];
    if (amount > CapacityOf(server, BuildingsTypes::BARRACKS) * (100 + ToInt32(more)) / 100)
        return Failure("Your barracks are too small for that many.");
    TroopsData rising, trained;
    if (from) rising.AddTroop(from, type, amount);
    trained.AddTroop(tier, type, amount);
    if (from && !HasAll(server, inCity, rising)) return Failure("You don't have that many troops.");

    const double each = static_cast<double>(troop->TimeNeededToTrain) - (from ? before->TimeNeededToTrain : 0);
    const double seconds = Shortened(server, SentBonuses::TroopTraining, amount * each);
    if (gold) {
        if (const auto refusal = CheckGoldPrice(server, gold, seconds); !refusal.empty()) return Failure(refusal);
    } else if (server.jobs.contains("train")) {
        return Failure("The barracks are busy.");
    }
    json::object costs;
    AddCosts(costs, troop->ResourcesNeededToTrain, amount, from ? before->ResourcesNeededToTrain : Troop::Costs());
    if (!Pay(server, json::value(costs))) return Failure("You don't have enough resources.");
    if (from) Add(server, inCity, rising, -1);
    const auto finish = [&server, trained, rising] {
        static constexpr const char *names[] = {"", "infantry", "ranged", "cavalry", "siege"};
        Add(server, inCity, trained);
        AddPower(server, PowerOf(server, trained) - PowerOf(server, rising));
        for (const auto &[rank, kind, count] : trained.troops)
            CountAction(server, {"train", names[kind], count, static_cast<int>(rank)});
    };
    if (gold) {
        AddGold(server, -gold);
        finish();
        return Success();
    }
    json::object timer = body->as_object();
    for (const char *key : {"time_left", "real_time"}) timer[key] = std::lround(seconds);
    StartJob(server, "train", std::move(timer), finish);
    return Success();
}

json::object HealFrom(Server &server, const Place &place, const char *job, Node body) {
    const TroopsData troops = RequestedTroops(body);
    if (!HasAll(server, place, troops)) return Failure("You don't have that many wounded.");
    double seconds = 0;
    json::object costs;
    for (const auto &[tier, type, count] : troops.troops)
        if (const std::optional<Troop> troop = KindOf(server, tier, type)) {
            seconds += Shortened(server, SentBonuses::TroopHealing, count * troop->TimeNeededToHeal);
            AddCosts(costs, troop->ResourcesNeededToHeal, count);
        }
    const bool isInstant = ToBoolean(body["instant"]);
    const int gold = isInstant ? GoldFor(server, seconds) : 0;
    if (!isInstant && server.jobs.contains(job)) return Failure("The hospital is busy.");
    if (Gold(server) < gold) return Failure("You don't have enough gold.");
    if (!Pay(server, json::value(costs))) return Failure("You don't have enough resources.");
    Add(server, place, troops, -1);
    const auto finish = [&server, troops] {
        Add(server, inCity, troops);
        CountAction(server, {"heal", "heal", troops.totalTroopsCount});
    };
    if (isInstant) {
        if (gold) AddGold(server, -gold);
        finish();
        return Success();
    }
    StartJob(server, job,
             {{"time_left", std::lround(seconds)},
              {"real_time", std::lround(seconds)},
              {"amount", troops.totalTroopsCount},
              {"helps_requested", 0}},
             finish);
    return Success();
}

int Beds(const Server &server) {
    const double percent = 100 + BonusOf(server, SentBonuses::HospitalCapacity, Mayor(server));
    return static_cast<int>(CapacityOf(server, BuildingsTypes::HOSPITAL) * percent / 100);
}

json::object Heal(Server &server, Node body) {
    return RequestedTroops(body).totalTroopsCount > Beds(server)
               ? Failure("Your hospital doesn't have that many beds.")
               : HealFrom(server, inHospital, "healTroops", body);
}
json::object HealOnBattlefield(Server &server, Node body) {
    return HealFrom(server, onBattlefield, "battlefieldHealTroops", body);
}

// ---- Prison camp

json::object Liberate(Server &server, Node body) {
    const TroopsData troops = RequestedTroops(body);
    const Node camp = HighestLevel(server, BuildingsTypes::PRISON_CAMP);
    if (!HasAll(server, inPrison, troops)) return Failure("You don't have that many prisoners.");
    if (troops.totalTroopsCount > ToInt32(camp["resurrectCapacity"]))
        return Failure("You can't free that many at once.");
    const bool isInstant = ToBoolean(body["instant"]);
    if (!isInstant && server.jobs.contains("liberateTroops")) return Failure("Troops are already being freed.");
    std::int64_t passes = 0;
    for (const auto &[tier, type, count] : troops.troops)
        if (const std::optional<Troop> troop = KindOf(server, tier, type))
            passes += std::int64_t{count} * troop->LiberateCost;
    const std::string pass = FindItem(server, isInstant ? "instantLiberationPass" : "liberationPass");
    if (ToInt64(Node(server.world.player["items"])[pass]) < passes) return Failure("You don't have enough passes.");
    AddItems(server, pass, -static_cast<int>(passes));
    Add(server, inPrison, troops, -1);
    const auto finish = [&server, troops] {
        Add(server, inCity, troops);
        AddPower(server, PowerOf(server, troops));
    };
    if (isInstant) {
        finish();
        return Success();
    }
    const int seconds = ToInt32(camp["reviveTime"]);
    StartJob(server, "liberateTroops",
             {{"time_left", seconds}, {"real_time", seconds}, {"amount", troops.totalTroopsCount}}, finish);
    return Success();
}

// ---- Tavern

json::object CollectChest(Server &server, Node body) {
    const bool isMystery = ToInt32(body["type"]) == 2;
    for (json::value &entry : server.world.player["lootCrates"].as_array()) {
        json::object &chest = entry.as_object();
        if ((ToUtf8(chest["type"]) == "Mystery") != isMystery) continue;
        const std::int64_t now = SecondsSince1970(), wait = isMystery ? 24 * 3600 : 300;
        const int claimed = ToInt32(chest["claimed"]);
        if (claimed >= ToInt32(chest["dailyCount"]) || ToInt64(chest["availableAt"]) > now)
            return Failure("This chest isn't free yet.");
        chest["claimed"] = claimed + 1;
        chest["availableAt"] = now + wait;
        return Success({{"lootCrate", entry}, {"loot", OpenChest(server, isMystery, 1)}});
    }
    return Failure("There is no such chest.");
}

} // namespace

bool HasTroops(const Server &server, const TroopsData &troops) { return HasAll(server, inCity, troops); }
void AddTroops(Server &server, const TroopsData &troops, int sign) { Add(server, inCity, troops, sign); }

static bool IsOnBattlefield(Server &server) { return IsBattlefieldKingdom(ToInt32(server.world.user["k"])); }

void AddWounded(Server &server, const TroopsData &troops) {
    Add(server, IsOnBattlefield(server) ? onBattlefield : inHospital, troops);
}

void BringWoundedHome(Server &server) {
    const TroopsData wounded = TroopsAt(server, onBattlefield);
    if (wounded.totalTroopsCount == 0) return;
    Add(server, onBattlefield, wounded, -1);
    Add(server, inHospital, wounded);
}

int FreeBeds(Server &server) {
    if (IsOnBattlefield(server)) return std::numeric_limits<int>::max();
    return std::max(0, Beds(server) - TroopsAt(server, inHospital).totalTroopsCount);
}

TroopsData Imprison(Server &server, const TroopsData &fallen) {
    const Node camp = HighestLevel(server, BuildingsTypes::PRISON_CAMP);
    const double room = ToInt32(camp["capacity"]) - TroopsAt(server, inPrison).totalTroopsCount,
                 most = std::max(0., room / std::max(1, fallen.totalTroopsCount));
    const TroopsData prisoners = PartOf(fallen, std::min(most, ToDouble(camp["imprisonedKilledPercentage"]) / 100));
    Add(server, inPrison, prisoners);
    return prisoners;
}

std::string_view GrantResearch(Server &server, const std::string &type, int level) {
    const Node definition = Node(server.world.configuration["researches"])[type][std::to_string(level)];
    if (LevelOf(server, type) >= level) return "You already have this research";
    if (server.jobs.contains("research")) return "You have a research in progress";
    for (const auto &[building, needed] : definition["requirements"]["buildings"].Members())
        if (LevelOfBuilding(server, KeyTo<int>(building)) < ToInt32(needed)) return "Buildings requirement not met";
    SetLevel(server, type, level);
    return "";
}

json::array OpenChest(Server &server, bool isMystery, int times) {
    // Chests go through these lists in order.
    static constexpr std::pair<int, int> plain[] = {{101, 2}, {201, 5}, {112, 1}, {251, 1}, {232, 2}, {501, 3}},
                                         precious[] = {{104, 1}, {572, 5}, {203, 2}, {513, 4}, {582, 2}};
    std::map<int, int> found;
    for (int opened = 0; opened < times; ++opened)
        for (int n = 0; n < 3; ++n) {
            const std::size_t place = server.world.chestsOpened++;
            const auto &[item, amount] =
                isMystery ? precious[place % std::size(precious)] : plain[place % std::size(plain)];
            found[item] += amount;
        }
    CountAction(server, {"open", isMystery ? "goldChest" : "silverChest", times});
    json::array loot;
    for (const auto &[item, amount] : found) {
        AddItems(server, std::to_string(item), amount);
        loot.push_back({{"id", std::to_string(item)}, {"amount", amount}});
    }
    return loot;
}

static const Routes routes = {
    {"city.researchHandler.start", StartResearch}, {"city.researchHandler.instantResearch", StartResearch},
    {"city.cityHandler.startTrain", Train},        {"city.cityHandler.instantTrain", Train},
    {"city.cityHandler.startHeal", Heal},          {"city.battlefieldHandler.startHeal", HealOnBattlefield},
    {"city.cityHandler.startLiberate", Liberate},  {"city.lootCratesHandler.collect", CollectChest},
};

} // namespace practice
