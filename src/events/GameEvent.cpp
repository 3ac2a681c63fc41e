#include "events/GameEvent.h"
#include "core/ServerClock.h"
#include "core/utils/Extensions.h"
#include "state/Game.h"
#include "state/User.h"
#include <charconv>

void GameEventPrize::Read(Node json, Node claimed) {
    using Status = ClaimedStatus;
    Fields{json}("pointsNeeded", PointsNeeded)("packId", PackId)("items", Items)("seasonPass", SeasonPassItems)(
        "winnerTrack", WinnerItems)("goldValue", GoldValue)("bonusAmount", BonusAmount);
    const QString unlockedBy = ConvertJson::ToString(json["unlockedBy"]).toLower();
    if (unlockedBy == "purchase") UnlockedByType = UnlockedBy::Purchase;
    if (unlockedBy == "videoad") UnlockedByType = UnlockedBy::VideoAd;
    Fields{json["packsByMilestone"]}("75", PackId);
    const auto stateOf = [claimed](const char *key) {
        const int state = ConvertJson::ToInt32(claimed[key]);
        return state == 0 ? Status::Available : state == 1 ? Status::Claimed : Status::Unavailable;
    };
    if (claimed["claimed"]) Claimed = stateOf("claimed");
    if (!claimed["seasonPassClaimed"] || !HasPassItems()) return;
    // The items of the pass are claimed separately.
    const bool hasFirst = Claimed == Status::Claimed;
    Claimed = stateOf("seasonPassClaimed");
    if (hasFirst && Claimed == Status::Available) Claimed = Status::PartiallyClaimed;
}

// "prize3" is number 3.
static int NumberIn(std::string_view key) {
    int number = 0;
    const std::size_t start = std::min(key.find_first_of("0123456789"), key.size());
    std::from_chars(key.data() + start, key.data() + key.size(), number);
    return number;
}

std::vector<ItemModel> GameEventPrize::Claim(bool hasEventPass) {
    std::vector<ItemModel> items;
    if (Claimed != ClaimedStatus::PartiallyClaimed) items = Items;
    if (hasEventPass)
        for (const auto *more : {&SeasonPassItems, &WinnerItems}) items.insert(items.end(), more->begin(), more->end());
    Claimed = HasPassItems() && !hasEventPass ? ClaimedStatus::PartiallyClaimed : ClaimedStatus::Claimed;
    return items;
}

static std::int64_t DaysSince(DateTime start) {
    return std::max<std::int64_t>(0, std::chrono::floor<std::chrono::days>(Game::ServerNow() - start).count());
}

void GameEventComponent::Read(Node json, const QString &eventType) {
    Fields{json}("points", Points)("rank", Rank)("piggyBankLevel", PiggyBankLevel)("monsterExtraStaminaCost",
                                                                                   MonsterExtraStaminaCost)(
        "showEventCommander", EventCommanderId)("prizesTop100", TopPrizes)("prizesTop10", TopPrizes);
    LastAdViewedAtTimestamp = Utils::GetDateValue(json["videoAds"]["viewedAt"]).value_or(DateTime());
    Fields{json["videoAds"]}("interval", VideoAdsTimerSeconds);
    const Node prize = json["claimableLeaderboardPrize"];
    HasClaimableLeaderBoardPrize = prize && ConvertJson::ToInt32(prize["claimed"]) != 1;

    constexpr std::pair<const char *, std::size_t> origins[] = {
        {"gathering", 0}, {"defeatMonster", 1}, {"defeatFort", 2}};
    const auto addLoot = [this](Node items, std::size_t origin) {
        ForEach(items, [&](Node item) { PossibleLoot[origin].push_back(ConvertJson::ToInt32(item["id"])); });
    };
    for (const auto &[key, origin] : origins) addLoot(json["extraRewardsByMarchType"][key], origin);
    addLoot(json["extraMonsterReward"], 1);

    const EventTypeInfo &info = TypeInfoOf(eventType);
    const bool countsDays = info.Has(EventTypeInfo::CountsDays);
    if (const auto start = Utils::GetDateValue(json["startAt"]); countsDays && start) Points = DaysSince(*start);

    const Node claimed = json["claimablePrizes"];
    const bool isOpenAtOnce = countsDays || info.type == EventType::Tasks;
    ForEach(json["prizes"], [&](std::string_view key, Node value) {
        GameEventPrize &reward = Rewards.emplace_back();
        reward.Id = NumberIn(key);
        reward.Read(value, claimed[key]);
        if (claimed && isOpenAtOnce && reward.Claimed == GameEventPrize::ClaimedStatus::Unavailable
            && Points >= reward.PointsNeeded)
            reward.Claimed = GameEventPrize::ClaimedStatus::Available;
    });
    std::ranges::stable_sort(Rewards, {}, &GameEventPrize::Id); // the document may have "prize10" before "prize2"
}

void GameEventComponent::SetPoints(std::int64_t points) {
    for (GameEventPrize &prize : Rewards)
        if (prize.Claimed == GameEventPrize::ClaimedStatus::Unavailable && Points < prize.PointsNeeded
            && prize.PointsNeeded <= points)
            prize.Claimed = GameEventPrize::ClaimedStatus::Available;
    Points = points;
}

// The keys are single places or ranges: "3", "11-20".
std::vector<ItemModel> GameEventComponent::PrizeOfPlace(std::int64_t place) const {
    for (const auto &[places, items] : TopPrizes)
        if (places.section('-', 0, 0).toInt() <= place && place <= places.section('-', -1).toInt()) return items;
    return {};
}

int GameEventComponent::GetClaimableRewardsCount(bool hasEventPass) const {
    return static_cast<int>(std::ranges::count_if(
        Rewards, [hasEventPass](const GameEventPrize &prize) { return prize.CanClaim(hasEventPass); }));
}

int GameEventComponent::GetCurrentRewardStep() const {
    const auto next =
        std::ranges::find_if(Rewards, [this](const GameEventPrize &prize) { return prize.PointsNeeded > Points; });
    return static_cast<int>(std::min(next - Rewards.begin(), std::ssize(Rewards) - 1));
}

// The action for using tokens contains their ID: "spendToken333".
void GameEvent::ReadSpending(Node sources) {
    const QString spend = "spendToken";
    for (const auto &[action, points] : Requirements)
        if (const int token = action.startsWith(spend) ? action.mid(spend.size()).toInt() : 0; token > 0) {
            SpendTokenId = token;
            SpendTokenPoints = points;
        }
    for (const json::value &source : sources["spendToken" + std::to_string(SpendTokenId)].Elements()) {
        std::vector<ItemModel> items;
        Fields{source}("items", items);
        RewardItems.insert(RewardItems.end(), items.begin(), items.end());
    }
}

std::optional<GameEvent::EventScope> GameEvent::ScopeNamed(std::string_view wire) {
    using enum EventScope;
    static constexpr std::pair<std::string_view, EventScope> scopes[] = {
        {"solo", UserEvent},          {"alliance", AllianceEvent}, {"kvk", KVKEvent},
        {"superwonder", SuperWonder}, {"immigrate", Immigrate},    {"ava", AvA}};
    for (const auto &[name, scope] : scopes)
        if (name == wire) return scope;
    return {};
}

GameEvent::GameEvent(Node json, EventScope scope) : GameEventScope(scope) {
    const auto date = [json](const char *key, DateTime missing = {}) {
        return Utils::GetDateValue(json[key]).value_or(missing);
    };
    AnnouncedAtDate = date("announceAt");
    StartDate = date("startAt");
    FinishDate = date("finishAt", lastDate);
    ClaimByDate = date("claimBy");
    Fields{json}("id", Id)("type", Type)("specialEvent", EventTheme)("difficulty", Difficulty)("list", List)(
        "howToEarnPoints", Requirements)("eventPass", HasEventPass)("hasSide", HasSide)("showRewards", ShowRewards)(
        "eventPassGoldPrice",
        EventPassCost)("currentPrizeId", CurrentPrizeId)("battlePassPackId", BattlePassPackId)("kingdoms", AllKingdoms);
    for (const auto &[action, points] : Requirements) // the last match decides
        if (action == "makePurchase" || action == "buyGold")
            GoldRushBuyPacksEventType = (action == "makePurchase") == (points == 1);
    ReadSpending(json["sources"]);
    Fields{json}("parentEventId", ParentEventId);
    if (ParentEventId == 0) ParentEventId = Id;
    HasShopEvent = static_cast<bool>(json["shopEvent"]);
    Fields{json}("welcomeBackEvent", IsWelcomeBackEvent)("tasks", TasksEventTasks);
    OrderTasksList(TasksEventTasks);
    Fields{json}("availableKingdoms", ImmigrationKingdoms);
    if (const Node wheel = json["wheel"]) WheelOfFortuneData.emplace().Read(wheel);
    // Player and alliance events contain their progress directly, others in parts for player, alliance and kingdom.
    if (scope == EventScope::UserEvent)
        SoloDetails.emplace().Read(json, Type);
    else if (scope == EventScope::AllianceEvent)
        AllianceDetails.emplace().Read(json, {});
    else {
        if (json["solo"]) SoloDetails.emplace().Read(json["solo"], {});
        if (json["alliance"]) AllianceDetails.emplace().Read(json["alliance"], {});
        if (json["kingdom"]) KingdomDetails.emplace().Read(json["kingdom"], {});
    }
    if (Is(EventType::CrossPromo) && SoloDetails) Fields{json}("tasks", SoloDetails->CrossPromoExternalTasks);
}

std::vector<const GameEvent *> GameEvent::Stages() const {
    std::vector<const GameEvent *> stages;
    if (IsShop()) return stages; // another event may have its ID
    for (const GameEvent &event : Game::m_GameEvents)
        if (event.IsStage() && event.ParentEventId == Id) stages.push_back(&event);
    std::ranges::stable_sort(stages, {}, &GameEvent::StartDate);
    return stages;
}

const std::optional<GameEventComponent> &GameEvent::MainDetails() const {
    const bool isWarOfKingdoms = GameEventScope == EventScope::KVKEvent;
    return AllianceDetails && (isWarOfKingdoms || !SoloDetails) ? AllianceDetails : SoloDetails;
}

GameEvent::EventState GameEvent::State() const {
    const DateTime now = Game::ServerNow();
    return StartDate > now ? EventState::Announced : FinishDate < now ? EventState::Finished : EventState::Active;
}

int GameEvent::GetMonsterExtraStaminaCost() const {
    const auto cost = [](const auto &details) { return details ? details->MonsterExtraStaminaCost : 0; };
    return cost(SoloDetails) + cost(AllianceDetails);
}

std::vector<int> GameEvent::GetActionBasedPossibleLoot(GameEventComponent::LootOrigin origin) const {
    std::vector<int> items;
    for (const auto *details : {&SoloDetails, &AllianceDetails})
        if (*details) Extensions::AddUnique(items, (*details)->PossibleLoot[static_cast<std::size_t>(origin)]);
    return items;
}

// Only members can claim the alliance's prizes.
static bool HasAllies() { return Game::m_User && Game::m_User->IsInAlliance(); }

int GameEvent::GetClaimableRewardsCount() const {
    if (IsClaimOver() || State() == EventState::Announced) return 0;
    const auto count = [this](const auto &details) {
        return details ? details->GetClaimableRewardsCount(HasEventPass) : 0;
    };
    return count(SoloDetails) + (HasAllies() ? count(AllianceDetails) : 0);
}

bool GameEvent::HasLeaderboardPrize(std::optional<GameEventComponent> GameEvent::*share) const {
    const auto &details = this->*share;
    return details && details->HasClaimableLeaderBoardPrize && (share != &GameEvent::AllianceDetails || HasAllies());
}

void GameEvent::ResetPoints() {
    using enum EventScope;
    static constexpr EventScope scopes[] = {UserEvent, AllianceEvent, KVKEvent, BattleRoyaleEvent}; // others keep them
    if (!std::ranges::count(scopes, GameEventScope)) return;
    for (auto *details : {&SoloDetails, &AllianceDetails, &KingdomDetails})
        if (*details) (*details)->Points = (*details)->Rank = 0;
}

bool GameEvent::HasLeaderboardPrize() const {
    return !IsClaimOver()
           && (HasLeaderboardPrize(&GameEvent::SoloDetails) || HasLeaderboardPrize(&GameEvent::AllianceDetails));
}

std::optional<DateTime> GameEvent::CountDays() {
    if (!TypeInfoOf(Type).Has(EventTypeInfo::CountsDays) || !SoloDetails || State() != EventState::Active) return {};
    const std::int64_t passed = DaysSince(StartDate);
    SoloDetails->SetPoints(std::max(SoloDetails->Points, passed));
    return StartDate + std::chrono::days(passed + 1);
}

DateTime GameEvent::OpeningOfDay(int day) const {
    using std::chrono::days, std::chrono::floor;
    return std::max<DateTime>(StartDate, floor<days>(StartDate) + days(day - 1));
}

bool GameEvent::IsClaimOver() const {
    const DateTime now = Game::ServerNow();
    return FinishDate < now && ClaimByDate <= now && ClaimByDate != DateTime();
}

bool GameEvent::IsRunning() const { return StartDate < Game::ServerNow() && Game::ServerNow() <= FinishDate; }

namespace Game {

std::vector<GameEvent> m_GameEvents;
std::optional<GameEvent> SuperWonderEvent;

GameEvent *FindEvent(int id) {
    return FindEvent([id](const GameEvent &event) { return event.Id == id; });
}

std::vector<const GameEvent *> ActiveGameEvents() {
    std::vector<const GameEvent *> active;
    for (const GameEvent &event : m_GameEvents)
        if (event.State() != GameEvent::EventState::Finished) active.push_back(&event);
    std::stable_sort(active.begin(), active.end(),
                     [](const GameEvent *a, const GameEvent *b) { return a->StartDate < b->StartDate; });
    return active;
}

} // namespace Game
