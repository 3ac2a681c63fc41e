#include "store/StoreEvents.h"
#include "events/EventNews.h"
#include "events/EventRequests.h"
#include "ui/notices/Ask.h"

namespace StoreEvents {

GameEvent *Find(EventType type) {
    return Game::FindEvent([type](const GameEvent &event) {
        return event.Is(type) && event.SoloDetails && event.State() == GameEvent::EventState::Active;
    });
}

static Routine<Response> IClaim(int eventId, int prizeId, std::function<void()> tell) {
    const Response response =
        co_await RequestManager::ClaimEventReward(static_cast<RequestManager::PrizeId>(prizeId), eventId, QString());
    if (!response.IsOk()) co_return response;
    if (GameEvent *event = Game::FindEvent(eventId); event && event->SoloDetails)
        for (GameEventPrize &prize : event->SoloDetails->Rewards)
            if (prize.Id == prizeId) prize.Claimed = GameEventPrize::ClaimedStatus::Claimed;
    if (tell) tell();
    GameManager::UpdateEventPoints();
    co_return response;
}

void Claim(const GameEvent &event, const GameEventPrize &prize, Button *button, std::function<void()> tell) {
    Ask(button, IClaim(event.Id, prize.Id, std::move(tell)));
}

} // namespace StoreEvents
