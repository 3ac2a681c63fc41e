#include "store/StoreGameEvents.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/EventCommands.h"
#include "events/EventTimes.h"
#include "store/StoreDefinitions.h"
#include "store/StoreDoors.h"
#include "store/catalog/StoreProductDisplay.h"
#include "ui/notices/Ask.h"
#include "ui/notices/WaitTogether.h"
#include <ranges>

namespace StoreGameEvents {

using enum GameEvent::EventState;

const GameEventPrize *FindPrize(const GameEvent &event) {
    const auto prizes = event.SoloDetails->Rewards | std::views::reverse;
    const auto found = std::ranges::find_if(prizes, [&event](const GameEventPrize &prize) {
        return event.Is(EventType::ChainPromo)
                   ? prize.PointsNeeded == event.SoloDetails->Points
                         && prize.UnlockedByType == GameEventPrize::UnlockedBy::Free
                   : prize.Claimed == GameEventPrize::ClaimedStatus::Available && prize.Id <= event.CurrentPrizeId;
    });
    return found == prizes.end() ? nullptr : &*found;
}

static GameEvent *Find(EventType type, GameEvent::EventState state, bool needsPrize) {
    return Game::FindEvent([=](const GameEvent &event) {
        return event.Is(type) && event.SoloDetails && event.State() == state && !event.IsClaimOver()
               && (!needsPrize || FindPrize(event));
    });
}

GameEvent *Find(EventType type) {
    GameEvent *last = Find(type, Finished, true);
    return last ? last : Find(type, Active, false);
}

GameEvent *FindUntilClaimOver(EventType type) {
    GameEvent *event = Find(type);
    return event ? event : Find(type, Finished, false);
}

std::vector<Unclaimed> UnclaimedChests() {
    const GameEvent *rush = Find(EventType::RechargeRewards);
    const GameEventPrize *chest = rush ? FindPrize(*rush) : nullptr;
    if (!chest) return {};
    return {{.id = QString("chest%1.%2").arg(rush->Id).arg(chest->Id),
             .title = EventAppearance::TitleOf(*rush),
             .icon = EventAppearance::IconOf(*rush),
             .end = std::max(rush->FinishDate, rush->ClaimByDate),
             .open = [] { StoreDoors::OpenTab(StoreTab::Event); },
             .isPaid = true}};
}

void ShowTimeLeft(Countdown &label, const GameEvent &event) {
    if (event.State() == Active && event.HasEnd()) return label.CountTo(event.FinishDate, {}, NameTimeLeft);
    ShowTimes(label, event);
}

void SetOrder(Button *button, const GameEvent &event, const GameEventPrize &prize) {
    WaitTogether(QString("prize %1 of event %2").arg(prize.Id).arg(event.Id), {button});
}

static Routine<Response> IClaim(int eventId, int prizeId, std::function<void()> onClaimed) {
    const Response response = co_await GameManager::SendClaim(eventId, prizeId, QString());
    if (!response.IsOk()) co_return response;
    if (GameEvent *event = Game::FindEvent(eventId); event && event->SoloDetails)
        for (GameEventPrize &prize : event->SoloDetails->Rewards)
            if (prize.Id == prizeId) prize.Claimed = GameEventPrize::ClaimedStatus::Claimed;
    if (onClaimed) onClaimed();
    GameManager::UpdateEventPoints();
    co_return response;
}

void Claim(const GameEvent &event, const GameEventPrize &prize, Button *button, std::function<void()> onClaimed) {
    Ask(button, IClaim(event.Id, prize.Id, std::move(onClaimed)));
}

} // namespace StoreGameEvents
