#include "events/EventRequests.h"

namespace RequestManager {

Routine<Response> ShopEventTrade(int eventId, int shopItemId, int amount) {
    return Command("city.eventHandler.collectShopItems",
                   {{"id", shopItemId}, {"eventId", eventId}, {"amount", amount}});
}

Routine<Response> ISpinWheel(int eventId, SpinType spinType) {
    static constexpr const char *names[] = {"free", "discount", "normal", "fiveSpin"};
    return Command("city.eventHandler.spinWheelOfFortune",
                   {{"eventId", eventId}, {names[static_cast<int>(spinType)], true}});
}

static constexpr const char *userEventRankings = "city.leaderboardHandler.getUserEventRankings";

Routine<Response> GetUserEventRankings(GameEvent::EventScope eventType, int eventId) {
    json::object body{{"eventId", std::to_string(eventId)}};
    switch (eventType) {
    case GameEvent::EventScope::None:
    case GameEvent::EventScope::UserEvent:
        body["type"] = "user";
        break;
    case GameEvent::EventScope::AllianceEvent:
        body["type"] = "alliance";
        break;
    case GameEvent::EventScope::KVKEvent:
        body["type"] = "kvk";
        break;
    case GameEvent::EventScope::BattleRoyaleEvent:
        break;
    case GameEvent::EventScope::SuperWonder:
        body["type"] = "superwonder";
        break;
    default:
        throw std::out_of_range("eventType");
    }
    return Request(userEventRankings, std::move(body));
}

Routine<Response> GetUserSuperWonderEventRankings() { return Request(userEventRankings, {{"type", "superwonder"}}); }

} // namespace RequestManager
