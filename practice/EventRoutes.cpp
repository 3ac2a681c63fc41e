// The timed events: the player's actions earn points, and prizes can be claimed.
#include "practice/Battlefield.h"
#include "practice/Belongings.h"
#include "practice/Events.h"
#include "practice/Quests.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

constexpr int available = 0, claimed = 1;

std::string Capital(std::string word) {
    if (!word.empty()) word[0] = static_cast<char>(std::toupper(word[0]));
    return word;
}

// The names under which events give points for an action, with the amounts. Buildings and researches count by power.
std::vector<std::pair<std::string, std::int64_t>> ActionsOf(const PlayerAction &action) {
    constexpr std::int64_t power = 400;
    const std::string level = std::to_string(action.level);
    if (action.type == "train") return {{"trainTroopsTier" + level, action.amount}, {"train", action.amount}};
    if (action.type == "heal") return {{"healTroops", action.amount}};
    if (action.type == "gather")
        return {{"gather" + Capital(action.what), action.amount}, {"gatherResources", action.amount}};
    if (action.type == "destroy" && action.what == "monster") return {{"defeatMonsterLvl" + level, action.amount}};
    if (action.type == "destroy") return {{"rallyMonsterLvl" + level, action.amount}};
    if (action.type == "upgrade") return {{"build", power}};
    if (action.type == "research") return {{"research", power}};
    if (action.type == "help") return {{"helpAlliance", action.amount}};
    if (action.type == "donate") return {{"donateAlliance", action.amount}};
    if (action.type == "quest") return {{"collectQuest", action.amount}};
    if (action.type == "open") return {{"openChest", action.amount}};
    if (action.type == "dailyTask") return {{"dailyTask" + level, action.amount}};
    if (action.type == "spendToken") return {{"spendToken" + action.what, action.amount}};
    return {};
}

bool IsRunning(Node event) {
    const auto start = Utils::GetDateValue(event["startAt"]), end = Utils::GetDateValue(event["finishAt"]);
    return start && end && *start <= FrameLoop::UtcNow() && FrameLoop::UtcNow() < *end;
}

// Prizes of login events need a number of days instead of points.
bool IsReached(Node event, Node prize) {
    const auto start = Utils::GetDateValue(event["startAt"]);
    if (ToUtf8(event["type"]) != "login" || !start) return false;
    return FrameLoop::UtcNow() - *start >= std::chrono::days(ToInt32(prize["pointsNeeded"]));
}

bool IsBattle(const json::object *event) { return event && ToUtf8(Node(event->if_contains("scope"))) == "ava"; }

json::object ClaimPrize(Server &server, Node body) {
    json::object *event = FindEvent(server, body["eventId"]);
    if (IsBattle(event)) return ClaimBattlePrize(server, body);
    const std::string name = "prize" + std::to_string(ToInt32(body["prizeId"]));
    const json::value record = event ? *event : json::value();
    const Node prize = Node(record)["prizes"][name], state = Node(record)["claimablePrizes"][name];
    if (!prize) return Refusal("The event is over.");
    if (ToUtf8(Node(record)["type"]) == "chainPromo") return ClaimDeal(server, *event, prize);
    const auto isOpen = [&state](const char *share) { return state[share] && ToInt32(state[share]) == available; };
    const bool hasPass = ToBoolean(Node(record)["eventPass"]);
    const bool takesOwn = isOpen("claimed") || (ToInt32(state["claimed"]) != claimed && IsReached(record, prize)),
               takesPass = hasPass && isOpen("seasonPassClaimed");
    if (!takesOwn && !takesPass) return Refusal("The prize cannot be claimed.");
    json::object &states = (*event)["claimablePrizes"].as_object()[name].as_object();
    if (takesOwn) {
        states["claimed"] = claimed;
        GiveItems(server, prize["items"]);
    }
    if (takesPass) {
        states["seasonPassClaimed"] = claimed;
        GiveItems(server, prize["seasonPass"]);
    }
    return Success();
}

json::object ClaimLeaderboardPrize(Server &server, Node body) {
    json::object *event = FindEvent(server, body["eventId"]);
    if (IsBattle(event))
        return ToUtf8(body["kvkScope"]) == "user" ? ClaimPrizeOfPlace(server) : ClaimParticipation(server);
    json::value *prize = event ? event->if_contains("claimableLeaderboardPrize") : nullptr;
    if (!prize || ToInt32(Node(*prize)["claimed"]) == claimed) return Refusal("The prize cannot be claimed.");
    prize->as_object()["claimed"] = claimed;
    GiveItems(server, PrizeOfPlace(json::value(*event), ToInt32(Node(event->if_contains("rank")))));
    return Success();
}

json::object BuyPass(Server &server, Node body) {
    json::object *event = FindEvent(server, body["eventId"]);
    const int price = event ? ToInt32(Node(std::as_const(*event).if_contains("eventPassGoldPrice"))) : 0;
    if (price < 1 || ToBoolean(Node(std::as_const(*event).if_contains("eventPass"))))
        return Refusal("The pass is not on sale.");
    if (Gold(server) < price) return Refusal("You don't have enough gold.");
    AddGold(server, -price);
    (*event)["eventPass"] = true;
    return Success();
}

// Adds the coins that a watched video brings to a piggy bank.
json::object RewardVideo(Server &server, Node body) {
    json::object *event = FindEvent(server, body["eventId"]);
    if (!event) return Refusal("The event is over.");
    const json::value record = *event;
    const Node stage = Node(record)["prizes"]["prize" + ToUtf8(Node(record)["piggyBankLevel"])];
    AddEventPoints(server, *event, std::max(1, ToInt32(stage["pointsNeeded"]) / 20));
    return Success();
}

} // namespace

void CountForEvents(Server &server, const PlayerAction &action) {
    const auto actions = ActionsOf(action);
    for (json::value &event : server.world.events["onRefreshEvents"].as_array()) {
        double points = 0;
        for (const auto &[name, amount] : actions)
            points += ToDouble(Node(std::as_const(event))["howToEarnPoints"][name]) * static_cast<double>(amount);
        if (points >= 1 && IsRunning(event)) AddEventPoints(server, event.as_object(), static_cast<int>(points));
    }
}

static const Routes routes = {{"city.eventHandler.claimEventPrize", ClaimPrize},
                              {"city.eventHandler.claimLeaderboardPrize", ClaimLeaderboardPrize},
                              {"city.eventHandler.buyEventPass", BuyPass},
                              {"city.eventHandler.videoAdsReward", RewardVideo}};

} // namespace practice
