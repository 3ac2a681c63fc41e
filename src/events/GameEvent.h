// The timed events that the servers announce: when they run, of what kind and for whom.
#pragma once
#include "events/EventTheme.h"
#include "events/EventType.h"
#include "events/kingdoms/ImmigrationKingdom.h"
#include "events/tasks/TasksEventTask.h"
#include "events/wheel/WheelOfFortuneData.h"
#include "platform/Json.h"
#include <algorithm>
#include <array>

// A step on the way through an event.
struct GameEventPrize {
    enum class ClaimedStatus { Unavailable, Available, Claimed, PartiallyClaimed }; // the last for owners of the pass
    enum class UnlockedBy { Free, Purchase, VideoAd };

    int Id = 0; // for claiming it
    std::int64_t PointsNeeded = 0;
    std::vector<ItemModel> Items;
    std::vector<ItemModel> SeasonPassItems, WinnerItems; // what the pass adds, and the victory
    QString PackId;                                      // the store pack that it is sold with; the piggy bank's are
    ClaimedStatus Claimed = ClaimedStatus::Unavailable;
    UnlockedBy UnlockedByType = UnlockedBy::Free;
    int GoldValue = 0;   // what it is worth
    QString BonusAmount; // how much more than usual, "50%"

    void Read(Node json, Node claimed);
    // One that the pass adds something to is claimed in part by those without it, and once more after they buy it.
    bool HasPassItems() const { return !SeasonPassItems.empty() || !WinnerItems.empty(); }
    bool CanClaim(bool hasEventPass) const {
        return Claimed == ClaimedStatus::Available || (Claimed == ClaimedStatus::PartiallyClaimed && hasEventPass);
    }
    std::vector<ItemModel> Claim(bool hasEventPass); // what the player gets
};

// How far somebody has come in an event.
struct GameEventComponent {
    enum class LootOrigin { Gather, KillMonster, KillMonsterFort };

    std::int64_t Points = 0, Rank = 0; // rank 0 for none
    int PiggyBankLevel = 0;            // counted from 1, as its prizes are
    int MonsterExtraStaminaCost = 0;   // that an attack on a monster costs meanwhile
    bool HasClaimableLeaderBoardPrize = false;
    DateTime LastAdViewedAtTimestamp;                      // the event's video
    int VideoAdsTimerSeconds = 0;                          // until the next one
    std::uint32_t EventCommanderId = 0;                    // that can be won; 0 for none
    OrderedMap<QString, std::vector<ItemModel>> TopPrizes; // by rank: "1", "2-5" …
    std::vector<GameEventPrize> Rewards;
    std::vector<GameEventExternalTask> CrossPromoExternalTasks;
    std::array<std::vector<int>, 3> PossibleLoot; // items that marches may bring back beside the usual, by LootOrigin

    void Read(Node json, const QString &eventType);
    void SetPoints(std::int64_t points); // the prizes on the way become available
    std::vector<ItemModel> PrizeOfPlace(std::int64_t place) const;
    int GetClaimableRewardsCount(bool hasEventPass) const;
    bool HasGotAllRewards() const { return Rewards.empty() || Points >= Rewards.back().PointsNeeded; }
    int GetCurrentRewardStep() const; // the one that the player is on the way to, or the last; -1 without any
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

    static std::optional<EventScope> ScopeNamed(std::string_view wire); // none for one that this version doesn't know
    GameEvent(Node json, EventScope scope);

    EventScope GameEventScope;
    int Id = 0, ParentEventId = 0; // its own when it is no stage of another
    QString Type;                  // "killTroops", "battlePass" …
    DateTime AnnouncedAtDate, StartDate, FinishDate;
    DateTime ClaimByDate; // until when prizes can be claimed
    ::EventTheme EventTheme = ::EventTheme::Generic;
    QString Difficulty;
    QString List;                            // that the VIP shop sells meanwhile
    OrderedMap<QString, float> Requirements; // points by action
    int SpendTokenId = 0;                    // whose use earns points; 0 for none
    float SpendTokenPoints = 0;              // by piece
    std::vector<ItemModel> RewardItems;      // that each use gives, too
    bool HasEventPass = false, HasSide = false, HasShopEvent = false, ShowRewards = true;
    int EventPassCost = 0; // in gold
    int CurrentPrizeId = 0;
    bool GoldRushBuyPacksEventType = false; // any pack counts, not the gold that was bought
    QString BattlePassPackId;
    bool IsWelcomeBackEvent = false; // for players who return after a long time
    std::vector<TasksEventTask> TasksEventTasks;
    std::optional<::WheelOfFortuneData> WheelOfFortuneData;
    // Of the player, the alliance and the kingdom, if they take part. Kingdoms win no prizes.
    std::optional<GameEventComponent> SoloDetails, AllianceDetails, KingdomDetails;
    std::vector<int> AllKingdoms; // that are set against each other, by their real ids
    std::vector<ImmigrationKingdom> ImmigrationKingdoms;

    EventState State() const; // now
    bool IsRunning() const;   // between start and finish
    // Where each day brings its prize: opens those until today, and tells when the next one does.
    std::optional<DateTime> CountDays();
    bool IsClaimOver() const; // nothing is left to be had
    void ResetPoints();       // and places, of all who take part. Not in use
    bool IsStage() const { return ParentEventId != Id; }
    bool Is(EventType type) const { return TypeOf(*this) == type; }
    bool IsKillEvent() const { return Is(EventType::Kill); }
    bool IsStoreEvent() const { return KindOf(*this).Has(EventKind::InStore); }
    int GetClaimableRewardsCount() const;
    int GetMonsterExtraStaminaCost() const;
    std::vector<int> GetActionBasedPossibleLoot(GameEventComponent::LootOrigin origin) const; // ids of items
    bool HasLeaderboardPrize() const;                                                         // to be claimed
    bool HasLeaderboardPrize(std::optional<GameEventComponent> GameEvent::*share) const; // the player's, the alliance's

  private:
    void ReadSpending(Node sources);
};

namespace Game {

extern std::vector<GameEvent> m_GameEvents;
extern std::optional<GameEvent> SuperWonderEvent;

// The first that fits; none when none does.
GameEvent *FindEvent(const auto &fits) {
    const auto found = std::find_if(m_GameEvents.begin(), m_GameEvents.end(), fits);
    return found == m_GameEvents.end() ? nullptr : &*found;
}

GameEvent *FindEvent(int id); // shops have a list of their own

std::vector<const GameEvent *> ActiveGameEvents(); // those to be shown, by their start

} // namespace Game
