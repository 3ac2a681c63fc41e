// Quests, daily tasks and the chapter book: their requirements, progress and rewards.
#include "city/BuildingsTypes.h"
#include "practice/AllianceResearch.h"
#include "practice/Belongings.h"
#include "practice/Construction.h"
#include "practice/Events.h"
#include "practice/Jobs.h"
#include "practice/Quests.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include "quests/QuestTexts.h"
#include "research/ResearchTypes.h"
#include "state/Resource.h"

namespace practice {

using namespace ConvertJson;

namespace {

bool IsMember(const Server &server) { return ToInt32(Node(server.world.user.if_contains("allianceId"))) != 0; }

// The benefits of the player's VIP level; empty while VIP isn't active.
Node VipBenefits(const Server &server) {
    const Node vip = server.world.player.if_contains("vip");
    const auto end = Utils::GetDateValue(vip["expireAt"]);
    if (!end || *end <= FrameLoop::UtcNow()) return {};
    return Node(server.world.configuration.if_contains("vipLevels"))[ToUtf8(vip["level"])]["benefits"];
}

void GiveRewards(Server &server, Node rewards) {
    if (const int gold = ToInt32(rewards["gold"])) AddGold(server, gold);
    if (const int points = ToInt32(rewards["alliancePoints"])) AddAlliancePoints(server, points, false);
    AddPower(server, ToInt64(rewards["power"]));
    const auto &names = ResourcesTypes::stringId;
    for (const auto &[name, amount] : rewards["resources"].Members())
        AddResource(server, std::to_string(std::ranges::find(names, std::string_view(name)) - names.begin()),
                    ToInt64(amount));
    GiveItems(server, rewards["items"]);
}

// ---- Requirements

bool Matches(Node requirement, const PlayerAction &action) {
    const std::string what = ToUtf8(requirement["what"]);
    const auto any = {"", "troops", "resource", "resources", "research", "upgrade"};
    return ToUtf8(requirement["type"]) == action.type && action.level >= ToInt32(requirement["level"])
           && (what == action.what || std::ranges::count(any, what) > 0);
}

struct Progress {
    std::int64_t now, needed;
    bool IsDone() const { return now >= needed; }
};

// Buildings and researches are measured by their level; all else is counted.
Progress ProgressOf(const Server &server, Node requirement, std::int64_t counted) {
    const std::string type = ToUtf8(requirement["type"]);
    const QString what = ToString(requirement["what"]);
    const int level = std::max(1, ToInt32(requirement["level"]));
    if (const int building = QuestBuilding(what); building && (type == "build" || type == "upgrade"))
        return {LevelOfBuilding(server, building), level};
    if (const int research = ResearchTypes::GetResearchType(what); research && type == "research")
        return {ToInt32(Node(server.world.events.if_contains("onRefreshResearches"))[std::to_string(research)]), level};
    return {counted, std::max<std::int64_t>(1, ToInt64(requirement["howMany"]))};
}

// ---- The town's quests

json::object &QuestLists(Server &server) {
    json::object &quests = server.world.events["onRefreshQuests"].as_object()["quests"].as_object();
    return quests["questsLists"].as_object();
}

// At the highest level the quest is done already, so FillLists() takes another one.
int NextLevel(Node definitions, int level) { return std::min(level + 1, static_cast<int>(definitions.Size())); }

json::object BuildingRequirement(const Server &server, int turn) {
    using namespace BuildingsTypes;
    static constexpr int buildings[] = {FARM,        BARRACKS, UNIVERSITY, WALLS,  HOSPITAL, LUMBER_CAMP,
                                        MARKETPLACE, QUARRY,   EMBASSY,    CASTLE, HOUSE,    IRON_MINE};
    const int type = buildings[static_cast<std::size_t>(turn) % std::size(buildings)];
    const Node definition = Node(server.world.configuration.if_contains("buildings"))[std::to_string(type)];
    const int level = NextLevel(definition["levels"], LevelOfBuilding(server, type));
    return {{"type", level > 1 ? "upgrade" : "build"}, {"what", std::to_string(type)}, {"level", level}};
}

// As many as the barracks train at once, or twice as many.
json::object TroopsRequirement(const Server &server, int turn) {
    static constexpr const char *types[] = {"infantry", "ranged", "cavalry", "siege", "troops"};
    const int atOnce = std::max(20, CapacityOf(server, BuildingsTypes::BARRACKS));
    return {{"type", "train"}, {"what", types[turn % std::ssize(types)]}, {"howMany", atOnce * (1 + turn % 2)}};
}

json::object ResearchRequirement(const Server &server, int turn) {
    using namespace ResearchTypes;
    static constexpr int researches[] = {1, 3, 6, 2, 8, 4, 5, 10};
    const int research = researches[static_cast<std::size_t>(turn) % std::size(researches)];
    const std::string id = std::to_string(research);
    const int level = ToInt32(Node(server.world.events.if_contains("onRefreshResearches"))[id]);
    return {{"type", "research"},
            {"what", entries[research].stringId},
            {"level", NextLevel(Node(server.world.configuration.if_contains("researches"))[id], level)}};
}

// Less for small castles, whose armies can't carry much.
int LoadsToGather(const Server &server, int loads) {
    return 100 * loads * LevelOfBuilding(server, BuildingsTypes::CASTLE);
}

json::object MiscellaneousRequirement(const Server &server, int turn) {
    static constexpr const char *resources[] = {"wood", "food", "stone"};
    if (turn % 2) return {{"type", "destroy"}, {"what", "monster"}, {"level", 1 + turn % 5}, {"howMany", 1 + turn % 3}};
    return {{"type", "gather"},
            {"what", resources[turn / 2 % std::ssize(resources)]},
            {"howMany", LoadsToGather(server, 5)}};
}

constexpr struct {
    const char *name;
    json::object (*makeRequirement)(const Server &, int turn);
    std::pair<const char *, int> resources[2]; // rewards; the four kinds cover all resources
} kinds[] = {{"build", BuildingRequirement, {{"wood", 1000}, {"stone", 1000}}},
             {"train", TroopsRequirement, {{"food", 1500}, {"iron", 800}}},
             {"research", ResearchRequirement, {{"food", 1500}, {"silver", 400}}},
             {"miscellaneous", MiscellaneousRequirement, {{"stone", 1000}, {"iron", 800}}}};

// Gives each list two open quests whose requirements aren't met yet.
void FillLists(Server &server) {
    constexpr std::size_t open = 2;
    json::object &lists = QuestLists(server);
    for (const auto &[name, makeRequirement, resources] : kinds) {
        json::value &list = lists[name];
        if (!list.is_array()) list = json::array();
        for (int tries = 0; list.as_array().size() < open && tries < 20; ++tries) {
            const int turn = server.world.quests++;
            const json::value requirement = makeRequirement(server, turn);
            if (ProgressOf(server, requirement, 0).IsDone()) continue;
            const int worth = 1 + turn % 5;
            list.as_array().push_back({{"id", 2000 + turn},
                                       {"category", name},
                                       {"requirement", requirement},
                                       {"isSkippable", name != std::string_view("build")},
                                       {"rewards",
                                        {{"power", 25 * worth},
                                         {"items", json::array({{{"id", 101}, {"amount", worth}}})},
                                         {"resources",
                                          {{resources[0].first, resources[0].second * worth},
                                           {resources[1].first, resources[1].second * worth}}}}}});
        }
    }
    json::object &quests = server.world.events["onRefreshQuests"].as_object()["quests"].as_object();
    quests["recommendedQuest"] = lists["build"].as_array().empty() ? json::value() : lists["build"].as_array().front();
}

void PushQuests(Server &server) { server.Push("onRefreshQuests", ToText(server.world.events["onRefreshQuests"])); }

void CountForQuests(Server &server, const PlayerAction &action) {
    json::object &lists = QuestLists(server);
    json::array done;
    for (const auto &[name, makeRequirement, resources] : kinds) {
        json::array &list = lists[name].as_array(), rest;
        for (json::value &quest : list) {
            json::value &counted = quest.as_object()["counted"]; // server-internal
            const Node requirement = Node(quest)["requirement"];
            counted = ToInt64(counted) + (Matches(requirement, action) ? action.amount : 0);
            (ProgressOf(server, requirement, ToInt64(counted)).IsDone() ? done : rest).push_back(quest);
        }
        list = std::move(rest);
    }
    if (done.empty()) return;
    for (const json::value &quest : done) {
        lists["completed"].as_array().push_back(quest);
        server.Push("onQuestCompleted", ToText(quest));
    }
    FillLists(server);
    PushQuests(server);
}

// Removes a quest from a list and returns it, if it is there.
std::optional<json::value> Take(json::value *list, Node id) {
    if (list && list->is_array())
        for (auto quest = list->as_array().begin(); quest != list->as_array().end(); ++quest)
            if (ToInt32(Node(*quest)["id"]) == ToInt32(id)) {
                json::value taken = *quest;
                list->as_array().erase(quest);
                return taken;
            }
    return {};
}

json::object CollectQuest(Server &server, Node body) {
    const auto quest = Take(QuestLists(server).if_contains("completed"), body["questId"]);
    if (!quest) return Failure("There is no such quest.");
    GiveRewards(server, Node(*quest)["rewards"]);
    if (body["resetQuests"]) PushQuests(server);
    return Success();
}

json::object CollectAllQuests(Server &server, Node) {
    const json::value collected = std::exchange(QuestLists(server)["completed"], json::array());
    for (const json::value &quest : Node(collected).Elements()) GiveRewards(server, Node(quest)["rewards"]);
    return Success();
}

json::object SkipQuest(Server &server, Node body) {
    for (const auto &[name, makeRequirement, resources] : kinds)
        if (Take(&QuestLists(server)[name], body["questId"])) {
            FillLists(server);
            PushQuests(server);
            return Success();
        }
    return Failure("There is no such quest.");
}

// ---- Daily tasks

void PushPoints(Server &server) { server.Push("onRefreshPoints", {{"points", server.world.player["points"]}}); }

void CreateDailyTasks(Server &server) {
    const struct {
        const char *type, *what;
        int howMany, points;
        bool isForMembers = false;
    } tasks[] = {{"open", "silverChest", 1, 5},
                 {"upgrade", "upgrade", 2, 10},
                 {"train", "troops", std::clamp(2 * CapacityOf(server, BuildingsTypes::BARRACKS), 40, 200), 15},
                 {"research", "research", 1, 10},
                 {"destroy", "monster", 3, 15},
                 {"gather", "resources", LoadsToGather(server, 15), 10},
                 {"quest", "dailyQuest", 2, 10},
                 {"quest", "vipQuest", 1, 10},
                 {"heal", "heal", 50, 10},
                 {"blackMarket", "blackMarket", 1, 5},
                 {"use", "gatheringSpeedBooster", 1, 5},
                 {"help", "help", 3, 10, true},
                 {"donate", "donate", 3, 10, true},
                 {"quest", "allianceQuest", 1, 10, true},
                 {"collect", "allianceGift", 2, 5, true}};
    json::array list;
    for (const auto &[type, what, howMany, points, isForMembers] : tasks)
        if (!isForMembers || IsMember(server))
            list.push_back({{"id", 1 + static_cast<int>(list.size())},
                            {"status", "active"},
                            {"points", points},
                            {"progress", 0},
                            {"requirement", {{"type", type}, {"what", what}, {"howMany", howMany}}},
                            {"rewards", {{"resources", {{"food", 200 * points}, {"iron", 80 * points}}}}}});
    server.world.events["onRefreshDailyTasks"] = std::move(list);
    json::object chests;
    for (int step = 1; step <= 5; ++step)
        chests[std::to_string(20 * step)] = {{"status", "available"},
                                             {"rewards",
                                              {{{"id", 101}, {"amount", 2 * step}},
                                               {{"id", 201 + step % 2}, {"amount", step}},
                                               {{"id", 103}, {"amount", 1 + step / 3}}}}};
    server.world.events["onRefreshThreshold"] = std::move(chests);
}

void CountForDailyTasks(Server &server, const PlayerAction &action) {
    json::object changes;
    for (json::value &task : server.world.events["onRefreshDailyTasks"].as_array()) {
        json::object &entry = task.as_object();
        json::value &progress = entry["progress"];
        const Node requirement = Node(task)["requirement"];
        if (ToUtf8(entry["status"]) == "completed" || !Matches(requirement, action)) continue;
        const std::int64_t needed = ToInt64(requirement["howMany"]);
        progress = std::min(needed, ToInt64(progress) + action.amount);
        if (ToInt64(progress) == needed) {
            entry["status"] = "completed";
            CountForEvents(server, {"dailyTask", {}, 1, ToInt32(entry["points"]) / 5}); // they have 5, 10 or 15
        }
        changes[ToUtf8(entry["id"])] = {{"progress", progress}};
    }
    if (!changes.empty()) server.Push("onUpdatedDailyTask", changes);
}

json::object CollectTasks(Server &server, Node body) {
    json::array &tasks = server.world.events["onRefreshDailyTasks"].as_array(), rest;
    json::object changes;
    for (const json::value &task : tasks) {
        const Node entry(task);
        const bool isMeant = !body["taskId"] || ToInt32(entry["id"]) == ToInt32(body["taskId"]);
        if (!isMeant || ToUtf8(entry["status"]) != "completed") {
            rest.push_back(task);
            continue;
        }
        GiveRewards(server, entry["rewards"]);
        server.world.player["points"] = ToInt32(server.world.player["points"]) + ToInt32(entry["points"]);
        changes[ToUtf8(entry["id"])] = {{"status", "collected"}};
    }
    if (changes.empty()) return Failure("The task is not done yet.");
    tasks = std::move(rest);
    server.Push("onUpdatedDailyTask", changes);
    PushPoints(server);
    return Success();
}

json::object OpenPointChest(Server &server, Node body) {
    json::value *chest = server.world.events["onRefreshThreshold"].as_object().if_contains(ToUtf8(body["threshold"]));
    if (!chest || ToUtf8(Node(*chest)["status"]) == "collected"
        || ToInt32(server.world.player["points"]) < ToInt32(body["threshold"]))
        return Failure("You can't open this chest yet.");
    chest->as_object()["status"] = "collected";
    GiveRewards(server, json::value{{"items", *Node(*chest)["rewards"]}});
    server.Push("onCollectThresholdChest", {{"threshold", ToInt32(body["threshold"])}});
    return Success();
}

// Renews the daily rewards. After a missed day, the login bonus starts again with the first one.
void RenewDailyRewards(Server &server) {
    json::object &player = server.world.player, &bonus = player["dailyBonus"].as_object();
    const int days = ToBoolean(bonus["available"]) ? 1 : ToInt32(bonus["daysInARow"]) + 1;
    bonus["available"] = true;
    bonus["daysInARow"] = days;
    bonus["rewardId"] = 1 + (days - 1) % std::ssize(bonus["rewards"].as_array());
    player["fbGoldCollected"] = 0;
    json::value &vipDays = player["vip"].as_object()["daysInARow"];
    vipDays = ToInt32(vipDays) + 1;
    server.Push("onRefreshVip", ToText(player["vip"]));
    for (json::value &subscription : player["subscriptions"].as_array()) {
        const json::value record = subscription;
        const std::int64_t length = std::int64_t{86400} * ToInt32(Node(record)["rewards"]["days"]);
        const bool endsToday = ToUtf8(Node(record)["finishAt"]) < ServerTime(86400);
        if (endsToday && ToBoolean(Node(record)["isRenewed"]))
            for (const char *key : {"finishAt", "expirationDate"}) subscription.as_object()[key] = ServerTime(length);
        for (const char *key : {"collected", "isCollected"}) subscription.as_object()[key] = false;
        server.Push("onSubscriptionUpdated", ToText(subscription));
    }
    for (json::value &chest : player["lootCrates"].as_array()) {
        chest.as_object()["claimed"] = 0;
        server.Push("onUpdateLootCrate", ToText(chest));
    }
}

// Each day of the gold rush has its own chest. One that the player hasn't earned stays.
void AdvanceGoldRush(Server &server) {
    for (json::value &event : server.world.events["onRefreshEvents"].as_array())
        if (const Node rush(std::as_const(event)); rush["currentPrizeId"]) {
            constexpr int outOfReach = 2;
            const int chest = ToInt32(rush["currentPrizeId"]);
            const std::string own = "prize" + std::to_string(chest), next = "prize" + std::to_string(chest + 1);
            const bool goesOn = rush["prizes"][next] && ToInt32(rush["claimablePrizes"][own]["claimed"]) != outOfReach;
            event.as_object()["points"] = 0;
            if (goesOn) event.as_object()["currentPrizeId"] = chest + 1;
        }
}

// Resets everything daily at midnight, and the VIP shop on Mondays.
void ScheduleNewDay(Server &server) {
    const std::int64_t today = Today();
    server.ScheduleAt("new day", DateTime(std::chrono::days(today + 1)), [&server, today] {
        constexpr auto weekOf = [](std::int64_t day) { return (day + 3) / 7; }; // 1970-01-01 was a Thursday
        if (weekOf(Today()) != weekOf(today)) server.world.player["vipShop"] = json::object();
        server.world.player["points"] = 0;
        CreateDailyTasks(server);
        RenewDailyRewards(server);
        AddDailyDeals(server);
        ResetDonations(server);
        AdvanceGoldRush(server);
        ResetSpins(server);
        CountAction(server, {"login", ""});
        PushEvents(server);
        PushPoints(server);
        for (const char *event : {"onRefreshThreshold", "onRefreshDailyTasks"})
            server.Push(event, ToText(server.world.events[event]));
        ScheduleNewDay(server);
    });
}

// ---- Quests that take time

struct Kind {
    const char *name;  // "dailyQuest"
    const char *title; // "DailyQuest"
    json::object (*reward)(int worth);
};
constexpr Kind timed[] = {
    {"dailyQuest", "DailyQuest",
     [](int worth) {
         return json::object{{"resources", {{"food", 800 * worth}, {"wood", 800 * worth}}}};
     }},
    {"allianceQuest", "AllianceQuest",
     [](int worth) {
         return json::object{{"alliancePoints", 50 * worth}, {"resources", {{"iron", 400 * worth}}}};
     }},
    {"vipQuest", "VipQuest", [](int worth) {
         return json::object{{"resources", {{"silver", 200 * worth}}},
                             {"items", json::array({{{"id", 251}, {"amount", worth}}})}};
     }}};

std::string ListOf(const Kind &kind) { return std::string(kind.name) + "s"; }

// Replaces the available quests of a kind; higher VIP levels get more. VIP quests need active VIP, alliance quests an
// alliance. Started and completed quests stay, except alliance quests after leaving.
void MakeTimedQuests(Server &server, const Kind &kind) {
    static constexpr int minutes[] = {1, 2, 5, 10, 30, 60}, rarities[] = {2, 1, 3, 1, 4, 2, 1, 5, 3, 2, 6};
    const Node benefits = VipBenefits(server);
    const bool hasLeft = &kind == &timed[1] && !IsMember(server), isForVip = &kind == &timed[2];
    const int count =
        hasLeft || (isForVip && !benefits) ? 0 : 2 + std::min(5, ToInt32(benefits[ListOf(kind) + "Bonus"]));
    json::array quests;
    for (const json::value &known : Node(server.world.player[ListOf(kind)]).Elements())
        if (!hasLeft && ToUtf8(Node(known)["status"]) != "available") quests.push_back(known);
    for (int n = 0; n < count; ++n) {
        const int turn = server.world.quests++, rarity = rarities[turn % std::ssize(rarities)];
        quests.push_back({{"id", 5000 + turn},
                          {"typeId", rarity},
                          {"timeNeeded", 60 * minutes[rarity - 1]},
                          {"status", "available"},
                          {"rewards", kind.reward(rarity)}});
    }
    server.world.player[ListOf(kind)] = std::move(quests);
}

void PushTimedQuests(Server &server, const Kind &kind) {
    server.Push(std::string("onRefresh") + kind.title + "s", ToText(server.world.player[ListOf(kind)]));
}

void ScheduleNewQuests(Server &server) {
    constexpr int interval = 6 * 3600;
    json::value &next = server.world.player["repetitiveQuestsTimer"].as_object()["refreshAt"];
    while (ToInt64(next) <= SecondsSince1970()) next = ToInt64(next) + interval;
    server.ScheduleAt("new quests", Utils::FromUnixTime(ToInt64(next)), [&server] {
        for (const Kind &kind : timed) {
            MakeTimedQuests(server, kind);
            PushTimedQuests(server, kind);
        }
        ScheduleNewQuests(server);
    });
}

json::value *Find(Server &server, const Kind &kind, Node id) {
    for (json::value &quest : server.world.player[ListOf(kind)].as_array())
        if (ToInt32(Node(std::as_const(quest))["id"]) == ToInt32(id)) return &quest;
    return nullptr;
}

template<int index> json::object StartQuest(Server &server, Node body) {
    const Kind &kind = timed[index];
    json::value *quest = Find(server, kind, body["questId"]);
    if (!quest || ToUtf8(Node(*quest)["status"]) != "available") return Failure("There is no such quest.");
    if (server.jobs.contains(kind.name)) return Failure("Another quest is still running.");
    quest->as_object()["status"] = "started";
    const int seconds = ToInt32(Node(*quest)["timeNeeded"]);
    StartJob(server, kind.name, {{"time_left", seconds}, {"real_time", seconds}}, [&server] {
        for (json::value &started : server.world.player[ListOf(timed[index])].as_array())
            if (ToUtf8(Node(started)["status"]) == "started") started.as_object()["status"] = "completed";
        CountAction(server, {"quest", timed[index].name});
    });
    return Success();
}

template<int index> json::object CollectTimedQuest(Server &server, Node body) {
    const Kind &kind = timed[index];
    const json::value *quest = Find(server, kind, body["questId"]);
    const std::string status = quest ? ToUtf8(Node(*quest)["status"]) : "";
    const bool needsNoTime = static_cast<bool>(VipBenefits(server)[std::string("autoComplete") + kind.title + "s"]);
    if (status != "completed" && !(status == "available" && needsNoTime)) return Failure("The quest is not done yet.");
    GiveRewards(server, Node(*Take(&server.world.player[ListOf(kind)], body["questId"]))["rewards"]);
    if (status == "available") CountAction(server, {"quest", kind.name});
    return Success();
}

template<int index> json::object CollectTimedQuests(Server &server, Node) {
    const Kind &kind = timed[index];
    if (!VipBenefits(server)["collectAll"]) return Failure("Your VIP level is too low.");
    const json::value quests = std::exchange(server.world.player[ListOf(kind)], json::array());
    for (const json::value &quest : Node(quests).Elements()) GiveRewards(server, Node(quest)["rewards"]);
    CountAction(server, {"quest", kind.name, static_cast<std::int64_t>(Node(quests).Size())});
    CancelJob(server, kind.name); // no started quest is left
    return Success();
}

// ---- The chapter book

json::object &Chapters(Server &server) { return server.world.player["chapters"].as_object(); }

json::object &StatesOf(Server &server, const std::string &chapter) {
    json::value &states = Chapters(server)["tasksByChapter"].as_object()[chapter];
    if (!states.is_object()) states = json::object();
    return states.as_object();
}

Node ChapterOf(const Server &server, const std::string &chapter) {
    return Node(server.world.configuration.if_contains("chapters"))[chapter];
}

// Pushes only what has changed.
void CountForChapter(Server &server, const PlayerAction &action) {
    const std::string chapter = ToUtf8(Chapters(server)["current"]);
    json::object changes;
    int place = 0;
    for (const json::value &task : ChapterOf(server, chapter)["tasks"].Elements()) {
        const std::string position = std::to_string(++place);
        json::value &state = StatesOf(server, chapter)[position];
        if (!state.is_object()) state = json::object();
        if (Node(state)["status"]) continue;
        const std::int64_t before = ToInt64(Node(state)["counter"]);
        const Progress progress = ProgressOf(server, task, before + (Matches(task, action) ? action.amount : 0));
        if (progress.now == before) continue;
        state.as_object()["counter"] = progress.now;
        if (progress.IsDone()) state.as_object()["status"] = 0;
        server.world.player["counterCollection"].as_object()[ToUtf8(Node(task)["counter"])] = progress.now;
        changes[position] = state;
    }
    if (!changes.empty()) server.Push("onRefreshChapters", {{chapter, changes}});
}

json::object CollectChapterTask(Server &server, Node body) {
    const std::string chapter = ToUtf8(body["chapterId"]), position = ToUtf8(body["taskId"]);
    json::value &state = StatesOf(server, chapter)[position];
    if (!state.is_object() || !Node(state)["status"] || ToInt32(Node(state)["status"]) != 0)
        return Failure("The task is not done yet.");
    state.as_object()["status"] = 1;
    GiveRewards(server, ChapterOf(server, chapter)["tasks"].At(
                            static_cast<std::size_t>(ToInt32(body["taskId"]) - 1))["rewards"]);
    return Success();
}

json::object CollectChapter(Server &server, Node body) {
    const std::string chapter = ToUtf8(body["chapterId"]);
    const Node definition = ChapterOf(server, chapter);
    std::size_t claimed = 0;
    for (const auto &[position, state] : StatesOf(server, chapter)) claimed += ToInt32(Node(state)["status"]) == 1;
    if (chapter != ToUtf8(Chapters(server)["current"]) || claimed < definition["tasks"].Size())
        return Failure("The chapter is not done yet.");
    GiveRewards(server, definition["rewards"]);
    Chapters(server)["current"] = ToInt32(body["chapterId"]) + 1;
    CountForChapter(server, {}); // some tasks of the next one may be done already
    return Success();
}

json::object GetCompletedQuests(Server &, Node) { return {{"code", 200}, {"msg", {{"quests", json::array()}}}}; }

} // namespace

void CountAction(Server &server, const PlayerAction &action) {
    if (!server.world.events.contains("onRefreshDailyTasks")) return; // before the first login
    CountForQuests(server, action);
    CountForDailyTasks(server, action);
    CountForChapter(server, action);
    CountForEventTasks(server, action);
    CountForEvents(server, action);
}

void UpdateQuests(Server &server) {
    if (server.world.events.contains("onRefreshDailyTasks")) return;
    server.world.events["onRefreshQuests"] = {{"quests", {{"questsLists", {{"completed", json::array()}}}}}};
    FillLists(server);
    for (const Kind &kind : timed) MakeTimedQuests(server, kind);
    CreateDailyTasks(server);
    ScheduleNewQuests(server);
    ScheduleNewDay(server);
    for (const json::value &chest : server.world.player["lootCrates"].as_array())
        if (ToUtf8(Node(chest)["type"]) == "Secret")
            CountAction(server, {"open", "silverChest", ToInt32(Node(chest)["claimed"])});
}

void RefreshQuests(Server &server, const std::string &kind) {
    for (const Kind &known : timed)
        if (known.name == kind + "Quest") {
            MakeTimedQuests(server, known);
            if (server.world.player[ListOf(known)].as_array().empty()) CancelJob(server, known.name);
            PushTimedQuests(server, known);
        }
}

static const Routes routes = {{"city.cityHandler.collectQuest", CollectQuest},
                              {"city.questsHandler.collectAllQuests", CollectAllQuests},
                              {"city.cityHandler.skipQuest", SkipQuest},
                              {"city.googleQuestsHandler.getCompletedQuests", GetCompletedQuests},
                              {"city.cityHandler.collectDailyTask", CollectTasks},
                              {"city.cityHandler.collectThresholdChest", OpenPointChest},
                              {"city.cityHandler.startDailyQuest", StartQuest<0>},
                              {"city.cityHandler.startAllianceQuest", StartQuest<1>},
                              {"city.cityHandler.startVipQuest", StartQuest<2>},
                              {"city.cityHandler.collectDailyQuest", CollectTimedQuest<0>},
                              {"city.cityHandler.collectAllianceQuest", CollectTimedQuest<1>},
                              {"city.cityHandler.collectVipQuest", CollectTimedQuest<2>},
                              {"city.cityHandler.collectAllDailyQuests", CollectTimedQuests<0>},
                              {"city.cityHandler.collectAllAllianceQuests", CollectTimedQuests<1>},
                              {"city.cityHandler.collectAllVipQuests", CollectTimedQuests<2>},
                              {"city.chaptersHandler.collectTask", CollectChapterTask},
                              {"city.chaptersHandler.collectChapter", CollectChapter}};

} // namespace practice
