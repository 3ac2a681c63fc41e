// The shared research of the player's alliance: members donate, officers decide what begins, and every change is pushed
// to the client.
#include "alliances/research/AllianceResearch.h"
#include "bonuses/SentBonuses.h"
#include "core/utils/Constants.h"
#include "practice/AllianceResearch.h"
#include "practice/Belongings.h"
#include "practice/Mailbox.h"
#include "practice/Quests.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

constexpr int firstExpertise = static_cast<int>(AllianceResearchType::TroopAttackExpertise);

json::object &Research(Server &server) {
    json::value &research = server.world.player["allianceResearch"];
    if (!research.is_object()) research = json::object();
    return research.as_object();
}
json::object &Donated(Server &server) { return Research(server)["todayDonated"].as_object(); }

// The level in progress; each research and each expertise has only one at a time.
struct Progress {
    json::object &levels;
    std::string level;
    json::object &state;

    int Points() const { return ToInt32(Node(state.if_contains("researchPoints"))); }
};

std::optional<Progress> ProgressOf(Server &server, const std::string &type, bool isExpertise) {
    json::value &all = isExpertise ? server.world.player["allianceExpertises"] : Research(server)["allianceResearches"];
    json::value *levels = all.is_object() ? all.as_object().if_contains(type) : nullptr;
    if (!levels || levels->as_object().empty()) return {};
    json::object &known = levels->as_object();
    return Progress{known, std::string(known.begin()->key()), known.begin()->value().as_object()};
}

void PushProgress(Server &server, const std::string &type, bool isExpertise) {
    const auto progress = ProgressOf(server, type, isExpertise);
    server.Push(isExpertise ? "onRefreshAllianceExpertise" : "onRefreshAllianceResearch", {{type, progress->levels}});
}

Node Definition(Server &server, const std::string &type, const std::string &level) {
    return Node(server.world.configuration["allianceResearches"])[type][level];
}

bool IsOfficer(const Server &server) {
    return ToInt32(Node(server.world.user.if_contains("allianceRank"))) >= Constants::MIN_RANK_TO_ALLIANCE_RESEARCH;
}

// ---- The storage

json::object &Storage(Server &server) {
    json::value &storage = server.world.user["allianceResources"];
    if (!storage.is_object()) storage = json::object();
    return storage.as_object();
}

void AddToStorage(Server &server, const std::string &resource, std::int64_t amount) {
    json::value &stored = Storage(server)[resource];
    stored = (stored.is_null() ? 0 : ToInt64(stored)) + amount;
}

void PushStorage(Server &server) { server.Push("onRefreshAllianceStorage", {{"allianceResources", Storage(server)}}); }

bool TakeFromStorage(Server &server, Node costs) {
    for (const auto &[resource, amount] : costs.Members())
        if (ToInt64(Node(Storage(server).if_contains(resource))) < ToInt64(amount)) return false;
    for (const auto &[resource, amount] : costs.Members()) AddToStorage(server, resource, -ToInt64(amount));
    return true;
}

// ---- Donations

// Chances to donate, in thousandths; half an hour restores one.
std::int64_t Chances(Server &server) {
    const Node chance = Donated(server)["chance"];
    const auto counted = ParseServerTime(ToUtf8(chance["updatedAt"]));
    const std::int64_t seconds = counted ? SecondsSince1970() - Utils::ToUnixTime(*counted) : 0;
    const Node more = Node(server.world.events["onRefreshBonuses"])[std::to_string(SentBonuses::AllianceDonateBonus)];
    const std::int64_t most =
        1000 * (ToInt64(Node(server.world.configuration["allianceDonation"])["maxChancesPerDay"]) + ToInt64(more));
    return std::min(most, ToInt64(chance["amount"]) + std::max<std::int64_t>(seconds, 0) * 1000 / 1800);
}

json::object Donate(Server &server, Node body, bool isExpertise) {
    const std::string type = ToUtf8(body["type"]);
    const auto progress = ProgressOf(server, type, isExpertise);
    const Node definition = progress ? Definition(server, type, progress->level) : Node();
    if (!definition || (!isExpertise && ToUtf8(body["level"]) != progress->level))
        return Failure("Nothing needs donations at the moment.");
    const Node part = isExpertise ? definition["expertise"] : definition;
    const Node goal = part[isExpertise ? "activate" : "startResearch"]["researchPoints"];
    if (progress->Points() >= ToInt32(goal)) return Failure("This already has enough donations.");

    const Node settings = server.world.configuration["allianceDonation"];
    const bool isGold = ToBoolean(body["spendGold"]);
    std::int64_t chances = Chances(server);
    const int times = isGold || !ToBoolean(body["allChancesAvailable"]) ? 1 : static_cast<int>(chances / 1000);
    json::object &donated = Donated(server);
    if (isGold) {
        const int price = ToInt32(donated["goldAmount"]);
        if (Gold(server) < price) return Failure("You don't have enough gold.");
        AddGold(server, -price);
        donated["goldAmount"] = price + ToInt32(settings["gold"]["increaseBy"]);
    } else {
        if (chances < 1000) return Failure("You have no donations left.");
        json::object costs;
        for (const auto &[resource, amount] : part["donate"].Members()) costs[resource] = times * ToInt64(amount);
        if (!Pay(server, json::value(costs))) return Failure("You don't have enough resources.");
        for (const auto &cost : costs) AddToStorage(server, cost.key(), ToInt64(cost.value()));
        chances -= 1000 * times;
    }
    donated["chance"] = {{"amount", chances}, {"updatedAt", ServerTime()}};

    json::array criticals;
    int points = 0;
    for (int n = 0; n < times; ++n) {
        const int number = ++server.world.donations, worth = number % 30 == 0 ? 5 : number % 6 == 0 ? 2 : 1;
        criticals.push_back(worth);
        points += worth * ToInt32(settings["defaultRewards"]["researchPoints"]);
    }
    donated["researchPoints"] = ToInt32(donated["researchPoints"]) + points;
    progress->state["researchPoints"] = progress->Points() + points;
    const int loyalty = times * ToInt32(settings["defaultRewards"]["loyaltyPoints"]);
    AddToStorage(server, "loyaltyPoints", loyalty);
    json::value &own = server.world.player["alliancePoints"];
    const int before = ToInt32(Node(own)["total"]), helping = ToInt32(Node(own)["pointsFromHelping"]);
    own = {{"total", before + loyalty}, {"pointsFromHelping", helping}};
    server.Push("onRefreshAlliancePoints", ToText(own));
    PushStorage(server);
    PushProgress(server, type, isExpertise);
    CountAction(server, {"donate", "donate", times});
    return Success(
        {{"chance", donated["chance"]}, {"goldAmount", donated["goldAmount"]}, {"criticalChances", criticals}});
}

json::object DonateToResearch(Server &server, Node body) { return Donate(server, body, false); }
json::object DonateToExpertise(Server &server, Node body) { return Donate(server, body, true); }

// ---- What officers decide

constexpr char job[] = "allianceResearch";

void FinishAllianceResearch(Server &server, const std::string &type) {
    Research(server).erase("allianceResearchTimer");
    const auto progress = ProgressOf(server, type, false);
    const int level = std::stoi(progress->level);
    const Node definition = Definition(server, type, progress->level);
    const bool isRecommended = ToBoolean(Node(progress->state.if_contains("recommended"))); // also for the next level
    progress->levels = {{std::to_string(level + 1), {{"researchPoints", 0}, {"recommended", isRecommended}}}};
    DeliverReport(server, "unlockedAllianceResearch", {{type, level}});
    PushProgress(server, type, false);
    if (const std::string bonus = ToUtf8(definition["bonusId"]); !bonus.empty()) {
        json::object &bonuses = server.world.player["allianceBonuses"].as_object();
        bonuses[bonus] = ToInt32(Node(bonuses.if_contains(bonus))) + ToInt32(definition["bonus"]);
        server.Push("onRefreshAllianceBonuses", {{"allianceBonuses", bonuses}});
    }
    if (std::stoi(type) < firstExpertise) return;
    json::value &expertise = server.world.player["allianceExpertises"].as_object()[type];
    json::object state = expertise.is_object() ? expertise.as_object().begin()->value().as_object() : json::object();
    if (!state.contains("researchPoints")) state["researchPoints"] = 0;
    expertise = {{std::to_string(level), std::move(state)}};
    PushProgress(server, type, true);
}

json::object StartAllianceResearch(Server &server, Node body) {
    if (!IsOfficer(server)) return Failure("Only officers can do this.");
    const std::string type = ToUtf8(body["type"]);
    const auto progress = ProgressOf(server, type, false);
    const Node definition = progress ? Definition(server, type, progress->level) : Node();
    if (!definition || ToUtf8(body["level"]) != progress->level) return Failure("There is no such research.");
    if (server.jobs.contains(job)) return Failure("Another research is in progress.");
    if (progress->Points() < ToInt32(definition["startResearch"]["researchPoints"]))
        return Failure("This needs more donations first.");
    if (!TakeFromStorage(server, definition["startResearch"]["resources"]))
        return Failure("Your alliance doesn't have enough in its storage.");
    const int seconds = ToInt32(definition["timeToComplete"]);
    const json::object timer{{"type", std::stoi(type)},
                             {"level", std::stoi(progress->level)},
                             {"time_left", seconds},
                             {"real_time", seconds}};
    Research(server)["allianceResearchTimer"] = timer;
    PushStorage(server);
    server.Push("onStartUnlockAllianceResearch", {{"allianceResearchTimer", timer}});
    server.Schedule(job, seconds, [&server, type] { FinishAllianceResearch(server, type); });
    return Success();
}

json::object Recommend(Server &server, Node body) {
    if (!IsOfficer(server)) return Failure("Only officers can do this.");
    const std::string chosen = ToUtf8(body["type"]);
    if (!ProgressOf(server, chosen, ToBoolean(body["isExpertise"]))) return Failure("There is no such research.");
    for (const bool isExpertise : {false, true}) {
        json::value all =
            isExpertise ? server.world.player["allianceExpertises"] : Research(server)["allianceResearches"];
        for (const auto &entry : all.as_object()) {
            const auto progress = ProgressOf(server, entry.key(), isExpertise);
            const bool isChosen = entry.key() == chosen && isExpertise == ToBoolean(body["isExpertise"]);
            if (!progress || ToBoolean(Node(progress->state.if_contains("recommended"))) == isChosen) continue;
            progress->state["recommended"] = isChosen;
            PushProgress(server, entry.key(), isExpertise);
        }
    }
    return Success();
}

json::object ActivateExpertise(Server &server, Node body) {
    if (!IsOfficer(server)) return Failure("Only officers can do this.");
    const std::string type = ToUtf8(body["type"]);
    const auto progress = ProgressOf(server, type, true);
    const Node expertise = progress ? Definition(server, type, progress->level)["expertise"] : Node();
    if (!expertise || progress->Points() < ToInt32(expertise["activate"]["researchPoints"]))
        return Failure("This isn't ready yet.");
    const auto before = ParseServerTime(ToUtf8(Node(progress->state.if_contains("lastActivatedAt"))));
    const int duration = ToInt32(expertise["duration"]);
    if (before && SecondsSince1970() - Utils::ToUnixTime(*before) < duration + ToInt32(expertise["cooldown"]))
        return Failure("This can't be used again yet.");
    const auto kind = static_cast<AllianceResearchType>(std::stoi(type));
    const bool isCenter = kind == AllianceResearchType::ResourcePointExpertise;
    const int resource = ToInt32(body["resourceId"]);
    if ((isCenter || kind == AllianceResearchType::GatheringSpeedExpertise) && (resource < 1 || resource > 5))
        return Failure("Choose a resource first.");
    if (!TakeFromStorage(server, expertise["activate"]["resources"]))
        return Failure("Your alliance doesn't have enough in its storage.");
    const int level = std::stoi(progress->level);
    const json::object place = isCenter ? OpenResourceCenter(server, level, resource, duration) : json::object();
    AnnounceExpertise(server, std::stoi(type), level, duration, place);
    if (kind == AllianceResearchType::AllianceShieldExpertise && !IsShielded(server)) {
        const json::object shield{{"finishAt", ServerTime(duration)}};
        server.world.player["boosts"].as_object()["peaceShield"] = shield;
        server.Push("onRefreshCastleState", shield);
        StartPeaceShield(server, duration);
    }
    progress->state["researchPoints"] = 0;
    progress->state["lastActivatedAt"] = ServerTime();
    if (resource) progress->state["resourceType"] = resource;
    if (isCenter) progress->state["buildingExpiredAt"] = ServerTime(duration);
    PushStorage(server);
    PushProgress(server, type, true);
    return Success();
}

} // namespace

static constexpr const char *savedParts[] = {"allianceResearch", "allianceExpertises", "allianceBonuses"};

static int OwnAlliance(const Server &server) { return ToInt32(Node(server.world.user.if_contains("allianceId"))); }

void SaveAllianceResearch(Server &server) {
    server.FinishJob(job);
    json::object &research = server.world.researches[OwnAlliance(server)];
    for (const char *part : savedParts) research[part] = std::exchange(server.world.player[part], json::object());
    research["allianceResources"] = Storage(server);
}

void RestoreAllianceResearch(Server &server) {
    json::object &player = server.world.player;
    if (const auto known = server.world.researches.find(OwnAlliance(server)); known != server.world.researches.end()) {
        for (const char *part : savedParts) player[part] = known->second[part];
        server.world.user["allianceResources"] = known->second["allianceResources"];
    } else {
        const int first = HasAllies(server) ? 8 : 0; // level of the first research; later ones are lower
        json::object researches, bonuses;
        for (int type = 1; type < firstExpertise + 8; ++type) {
            const std::string name = std::to_string(type);
            const int level = std::max(0, first - type / 3);
            researches[name] = {{std::to_string(level + 1), {{"researchPoints", 0}, {"recommended", false}}}};
            if (const Node reached = Definition(server, name, std::to_string(level))) {
                json::value &bonus = bonuses[ToUtf8(reached["bonusId"])];
                bonus = ToInt32(Node(std::as_const(bonus))) + ToInt32(reached["totalBonus"]);
            }
        }
        player["allianceResearch"] = {
            {"todayDonated",
             {{"researchPoints", 0}, {"goldAmount", 10}, {"chance", {{"amount", 5000}, {"updatedAt", ServerTime()}}}}},
            {"allianceResearches", std::move(researches)}};
        player["allianceExpertises"] = json::object();
        player["allianceBonuses"] = std::move(bonuses);
    }
    server.Push("onResetAllianceResearch", ToText(player["allianceResearch"]));
    server.Push("onResetAllianceExpertises", ToText(player["allianceExpertises"]));
    server.Push("onRefreshAllianceBonuses", {{"allianceBonuses", player["allianceBonuses"]}});
    PushStorage(server);
}

void UpdateAllianceResearch(Server &server) {
    const auto running = server.jobs.find(std::string_view(job));
    if (running != server.jobs.end())
        Research(server)["allianceResearchTimer"].as_object()["time_left"] = running->second.TimeLeft();
}

void ResetDonations(Server &server) {
    if (!Research(server).contains("todayDonated")) return;
    json::object &donated = Donated(server);
    donated["researchPoints"] = 0;
    donated["goldAmount"] = ToInt32(Node(server.world.configuration["allianceDonation"])["gold"]["amount"]);
    server.Push("onResetAllianceResearch", {{"todayDonated", donated}});
}

static const Routes routes = {
    {"city.allianceHandler.donateToResearch", DonateToResearch},
    {"city.allianceHandler.donateToExpertise", DonateToExpertise},
    {"city.allianceHandler.startResearch", StartAllianceResearch},
    {"city.allianceHandler.setAsRecommended", Recommend},
    {"city.allianceHandler.activateExpertise", ActivateExpertise},
};

} // namespace practice
