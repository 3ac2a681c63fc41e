#include "events/EventCommands.h"
#include "core/utils/Constants.h"
#include "core/utils/PrefsX.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/EventRequests.h"
#include "events/shop/ShopEvent.h"
#include "items/ItemRewards.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include <set>

namespace GameManager {

static GameEventComponent *FindProgress(int eventId, const QString &kvkType) {
    GameEvent *event = Game::FindEvent(eventId);
    if (!event) return nullptr;
    const bool isAlliances =
        kvkType.isEmpty() ? event->GameEventScope == GameEvent::EventScope::AllianceEvent : kvkType != "user";
    auto &details = isAlliances ? event->AllianceDetails : event->SoloDetails;
    return details ? &*details : nullptr;
}

namespace {

using Claim = std::tuple<int, int, QString>; // event, prize, kvkType

// The place of a claim in the queue: the servers expect it only after their reply to the one before.
class Turn {
  public:
    explicit Turn(const Claim &claim) : isRepeated_(queue_.contains(claim)), place_(queue_.insert(claim)) {}
    ~Turn() {
        queue_.erase(place_);
        end_.Complete(true);
    }
    Turn(const Turn &) = delete;
    Completion<bool> EndOfLast() const { return endOfLast_; }
    bool IsRepeated() const { return isRepeated_; } // the same claim was in the queue already

  private:
    static inline std::multiset<Claim> queue_;
    static inline Completion<bool> last_ = [] {
        Completion<bool> none;
        none.Complete(true);
        return none;
    }();
    bool isRepeated_;
    std::multiset<Claim>::iterator place_;
    Completion<bool> end_, endOfLast_ = std::exchange(last_, end_);
};

} // namespace

Routine<Response> SendClaim(int eventId, int prizeId, QString kvkType) {
    const Turn turn({eventId, prizeId, kvkType});
    co_await turn.EndOfLast();
    if (turn.IsRepeated()) co_return Response::Repeated();
    co_return co_await RequestManager::ClaimEventReward(RequestManager::PrizeId(prizeId), eventId, kvkType);
}

static GameEventPrize *FindPrize(int eventId, int prizeId, const QString &kvkType) {
    GameEventComponent *progress = FindProgress(eventId, kvkType);
    if (!progress) return nullptr;
    const auto prize = std::ranges::find(progress->Rewards, prizeId, &GameEventPrize::Id);
    return prize == progress->Rewards.end() ? nullptr : &*prize;
}

static Routine<Response> IClaimEventReward(int eventId, int prizeId, QString kvkType) {
    const GameEvent *event = Game::FindEvent(eventId);
    bool hasPass = event && event->HasEventPass;
    const GameEventPrize *wanted = FindPrize(eventId, prizeId, kvkType);
    GameEventPrize copy = wanted ? *wanted : GameEventPrize(); // the event may be gone when the reply comes
    const Response response = co_await SendClaim(eventId, prizeId, kvkType);
    if (response.IsOk()) {
        GameEventPrize *prize = FindPrize(eventId, prizeId, kvkType);
        if (prize) hasPass = Game::FindEvent(eventId)->HasEventPass;
        ItemRewards::ShowNotice((prize ? *prize : copy).Claim(hasPass));
        OnEventPrizeWon(eventId);
    }
    OnClaimedGameEventRewardsAction();
    co_return response;
}

void ClaimEventReward(int eventId, int prizeId, const QString &kvkType, Button *button) {
    Ask(button, IClaimEventReward(eventId, prizeId, kvkType));
}

Routine<Response> ClaimEventLeaderboard(int eventId, QString kvkType) {
    const Response response = co_await RequestManager::ClaimEventLeaderboard(eventId, kvkType);
    if (!response.IsOk()) co_return response;
    if (GameEventComponent *progress = FindProgress(eventId, kvkType)) progress->HasClaimableLeaderBoardPrize = false;
    OnClaimedGameEventRewardsAction();
    co_return response;
}

void UnlockEventPass(GameEvent &event) {
    event.HasEventPass = true;
    OnUnlockEventPass(event.Id);
    OnUnlockEventPassAction();
}

Routine<Response> BuyEventSeasonPass(int eventId) {
    const Response response = co_await RequestManager::BuyEventSeasonPass(eventId);
    if (!response.IsOk()) co_return response;
    if (GameEvent *event = Game::FindEvent(eventId)) {
        UnlockEventPass(*event);
        UINotification::ShowFeat({.title = EventAppearance::TitleOf(*event),
                                  .description = ScriptLocalization::EventPassUnlocked(),
                                  .iconName = EventAppearance::IconOf(*event)});
    }
    co_return response;
}

void MarkEventSeen(int eventId) {
    if (IsEventSeen(eventId)) return;
    Utils::AddToPrefsIntArray(Constants::EVENTS_SEEN_ARRAY, eventId);
    UpdateEventPoints(); // lists mark events that are new
}
bool IsEventSeen(int eventId) { return Utils::PrefsIntArrayHasValue(Constants::EVENTS_SEEN_ARRAY, eventId); }

void CheckEventSeenStatus() {
    std::vector<int> seen = PrefsX::GetIntArray(Constants::EVENTS_SEEN_ARRAY, -1, 30);
    for (int &id : seen)
        if (!Game::FindEvent(id) && !Game::FindShopEvent(id)) id = -1;
    PrefsX::SetIntArray(Constants::EVENTS_SEEN_ARRAY, seen);
}

} // namespace GameManager
