#include "events/PrizeClaims.h"
#include "core/GameManager.h"
#include "events/EventRequests.h"
#include "items/ReceivedItems.h"
#include "ui/notices/Ask.h"

namespace GameManager {

static Routine<Response> IClaimEventReward(int eventId, int prizeId) {
    const Response response =
        co_await RequestManager::ClaimEventReward(RequestManager::PrizeId(prizeId), eventId, QString());
    GameEvent *event = Game::FindEvent(eventId);
    if (!response.IsOk() || !event || !event->SoloDetails) co_return response;
    for (GameEventPrize &prize : event->SoloDetails->Rewards)
        if (prize.Id == prizeId) {
            std::vector<ItemModel> items;
            if (prize.Items) Fields::ReadInto(Node(prize.Items), items);
            prize.Claimed = GameEventPrize::ClaimedStatus::Claimed;
            TellReceived(items);
        }
    OnClaimedGameEventRewardsAction();
    co_return response;
}

void ClaimEventReward(int eventId, int prizeId, Button *button) {
    Ask(nullptr, button, IClaimEventReward(eventId, prizeId));
}

} // namespace GameManager
