// The timed events that the servers announce: dates, type, participants, progress and prizes.
#pragma once
#include "events/EventTheme.h"
#include "events/EventType.h"
#include "events/kingdoms/ImmigrationKingdom.h"
#include "events/tasks/TasksEventTask.h"
#include "events/wheel/WheelOfFortuneData.h"
#include "platform/Json.h"
#include <algorithm>
#include <array>

// A prize for a number of points in an event.
struct GameEventPrize {
    enum class ClaimedStatus { Unavailable, Available, Claimed, PartiallyClaimed }; // the last lacks the pass items
    enum class UnlockedBy { Free, Purchase, VideoAd };

    int Id = 0; // for claiming it
    std::int64_t PointsNeeded = 0;
    std::vector<ItemModel> Items;
    std::vector<ItemModel> SeasonPassItems, WinnerItems; // added by the pass, and by winning
    QString PackId;                                      // the store pack that sells it, as in the piggy bank
    ClaimedStatus Claimed = ClaimedStatus::Unavailable;
    UnlockedBy UnlockedByType = UnlockedBy::Free;
    int GoldValue = 0;
    QString BonusAmount; // how much more than usual, "50%"

    void Read(Node json, Node claimed);
    // Without the pass, a prize with pass items is only claimed in part; the rest follows after buying the pass.
    bool HasPassItems() const { return !SeasonPassItems.empty() || !WinnerItems.empty(); }
    bool CanClaim(bool hasEventPass) const {
        return Claimed == ClaimedStatus::Available || (Claimed == ClaimedStatus::PartiallyClaimed && hasEventPass);
    }
    std::vector<ItemModel> Claim(bool hasEventPass); // returns what the player gets
};

// Progress of a player, alliance or kingdom in an event.
struct GameEventComponent {
    enum class LootOrigin { Gather, KillMonster, KillMonsterFort };

    std::int64_t Points = 0, Rank = 0; // Rank 0: none
    int PiggyBankLevel = 0;            // from 1, like its prizes
    int MonsterExtraStaminaCost = 0;   // for attacking a monster during the event
    bool HasClaimableLeaderBoardPrize = false;
    DateTime LastAdViewedAtTimestamp;                      // the event's video ad
    int VideoAdsTimerSeconds = 0;                          // from one video ad to the next
    std::uint32_t EventCommanderId = 0;                    // can be won; 0 for none
    OrderedMap<QString, std::vector<ItemModel>> TopPrizes; // by rank: "1", "2-5" …
    std::vector<GameEventPrize> Rewards;
    std::vector<GameEventExternalTask> CrossPromoExternalTasks;
    std::array<std::vector<int>, 3> PossibleLoot; // IDs of extra items that marches may bring back, by LootOrigin

    void Read(Node json, const QString &eventType);
    void SetPoints(std::int64_t points); // also makes the prizes reached available
    std::vector<ItemModel> PrizeOfPlace(std::int64_t place) const;
    int GetClaimableRewardsCount(bool hasEventPass) const;
    bool HasGotAllRewards() const { return Rewards.empty() || Points >= Rewards.back().PointsNeeded; }
    int GetCurrentRewardStep() const; // index of the next prize to reach, or of the last one; -1 without prizes
};

class GameEvent {
  public:
    enum class EventState { Announced, Active, Finished };
    enum class EventScope {
        None,
        UserEvent,
        AllianceEvent,
        KVKEvent,
        BattleRoyaleEvent,
        SuperWonder,
        ShopEvent,
        Immigrate,
        AvA
    };

    static std::optional<EventScope> ScopeNamed(std::string_view wire); // none if unknown to this version
    GameEvent(Node json, EventScope scope);

    EventScope GameEventScope;
    int Id = 0, ParentEventId = 0; // parent: itself unless it is a stage
    QString Type;                  // "killTroops", "battlePass" …
    DateTime AnnouncedAtDate, StartDate;
    DateTime FinishDate;  // lastDate if the event has no end
    DateTime ClaimByDate; // until when prizes can be claimed
    ::EventTheme EventTheme = ::EventTheme::Generic;
    QString Difficulty;
    QString List;                            // what the VIP shop sells during the event
    OrderedMap<QString, float> Requirements; // points by action
    int SpendTokenId = 0;                    // the token whose use earns points; 0 for none
    float SpendTokenPoints = 0;              // per token
    std::vector<ItemModel> RewardItems;      // also given for each token used
    bool HasEventPass = false, HasSide = false, HasShopEvent = false, ShowRewards = true;
    int EventPassCost = 0; // in gold
    int CurrentPrizeId = 0;
    bool GoldRushBuyPacksEventType = false; // counts packs bought instead of gold bought
    QString BattlePassPackId;
    bool IsWelcomeBackEvent = false; // for players who return after a long time
    std::vector<TasksEventTask> TasksEventTasks;
    std::optional<::WheelOfFortuneData> WheelOfFortuneData;
    // Progress of player, alliance and kingdom, if they take part. Kingdoms win no prizes.
    std::optional<GameEventComponent> SoloDetails, AllianceDetails, KingdomDetails;
    std::vector<int> AllKingdoms; // real IDs of the competing kingdoms
    std::vector<ImmigrationKingdom> ImmigrationKingdoms;

    bool HasEnd() const { return FinishDate != lastDate; }
    EventState State() const; // now
    bool IsRunning() const;   // between start and finish
    // If each day has a prize: makes those up to today available and returns when the next one follows.
    std::optional<DateTime> CountDays();
    DateTime OpeningOfDay(int day) const; // when the tasks of a day become available; the first day is 1
    bool IsClaimOver() const;             // prizes can no longer be claimed
    void ResetPoints();                   // and ranks, of all participants. Unused
    bool IsStage() const { return ParentEventId != Id; }
    bool IsShop() const { return GameEventScope == EventScope::ShopEvent; } // may have the same ID as another event
    bool Is(EventType type) const { return TypeOf(*this) == type; }
    bool IsKillEvent() const { return Is(EventType::Kill); }
    bool IsStoreEvent() const { return TypeInfoOf(*this).Has(EventTypeInfo::InStore); }
    std::vector<const GameEvent *> Stages() const; // in the order of their start; none for most events
    // Whose prizes are shown for it: in a war of kingdoms the alliance's, otherwise the player's if there are any.
    const std::optional<GameEventComponent> &MainDetails() const;
    int GetClaimableRewardsCount() const;
    int GetMonsterExtraStaminaCost() const;
    std::vector<int> GetActionBasedPossibleLoot(GameEventComponent::LootOrigin origin) const; // item IDs
    bool HasLeaderboardPrize() const;                                                         // that can be claimed
    bool HasLeaderboardPrize(std::optional<GameEventComponent> GameEvent::*share) const; // Solo- or AllianceDetails

  private:
    void ReadSpending(Node sources);
};

namespace Game {

extern std::vector<GameEvent> m_GameEvents;
extern std::optional<GameEvent> SuperWonderEvent;

// The first match; null if there is none.
GameEvent *FindEvent(const auto &fits) {
    const auto found = std::find_if(m_GameEvents.begin(), m_GameEvents.end(), fits);
    return found == m_GameEvents.end() ? nullptr : &*found;
}

GameEvent *FindEvent(int id); // not for shops: see FindShopEvent()

std::vector<const GameEvent *> ActiveGameEvents(); // all except finished ones, sorted by start

} // namespace Game
