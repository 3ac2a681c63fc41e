#include "events/GameEvent.h"
#include "state/Game.h"

void GameEventComponent::Read(Node json) {
    Fields{json}("points", Points)("rank", Rank)("piggyBankLevel", PiggyBankLevel);
    const Node prize = json["claimableLeaderboardPrize"];
    HasClaimableLeaderBoardPrize = prize && ConvertJson::ToInt32(prize["claimed"]) != 1;
}

GameEvent::GameEvent(Node json, EventScope scope) : GameEventScope(scope) {
    const auto date = [json](const char *key) { return Utils::GetDateValue(json[key]).value_or(DateTime()); };
    AnnouncedAtDate = date("announceAt");
    StartDate = date("startAt");
    FinishDate = date("finishAt");
    ClaimByDate = date("claimBy");
    Fields{json}("id", Id)("type", Type)("specialEvent", EventTheme)("difficulty", Difficulty)("list", List)(
        "howToEarnPoints", Requirements)("eventPass", HasEventPass)("hasSide", HasSide)("showRewards", ShowRewards)(
        "eventPassGoldPrice",
        EventPassCost)("currentPrizeId", CurrentPrizeId)("battlePassPackId", BattlePassPackId)("kingdoms", AllKingdoms);
    ParentEventId = Id;
    Fields{json}("parentEventId", ParentEventId);
    HasShopEvent = static_cast<bool>(json["shopEvent"]);
    // An event of the player's or of the alliance's alone is not divided.
    if (scope == EventScope::UserEvent)
        SoloDetails.emplace().Read(json);
    else if (scope == EventScope::AllianceEvent)
        AllianceDetails.emplace().Read(json);
    else {
        if (json["solo"]) SoloDetails.emplace().Read(json["solo"]);
        if (json["alliance"]) AllianceDetails.emplace().Read(json["alliance"]);
    }
}

GameEvent::EventState GameEvent::State() const {
    const DateTime now = Game::ServerNow();
    const bool hasClaims = GameEventScope != EventScope::SuperWonder && GameEventScope != EventScope::ShopEvent;
    if (hasClaims && ClaimByDate < now) return EventState::Active;
    return StartDate > now ? EventState::Announced : FinishDate < now ? EventState::Finished : EventState::Active;
}

bool GameEvent::IsRunning() const { return StartDate < Game::ServerNow() && Game::ServerNow() <= FinishDate; }

ShopEvent::ShopEvent(Node json) : GameEvent(json, EventScope::ShopEvent) {
    CollectFinishDate = Utils::GetDateValue(json["collectFinishAt"]).value_or(DateTime());
    Fields{json}("shop", ShopItems)("sources", Sources)("tokens", TokenIDs)("specialMonsters", SpecialMonsters)(
        "specialMonsterForts", SpecialMonsterForts);
}

namespace Game {

std::vector<GameEvent> m_GameEvents;
std::vector<ShopEvent> ShopEvents;
std::optional<GameEvent> SuperWonderEvent;

std::vector<const GameEvent *> ActiveGameEvents() {
    std::vector<const GameEvent *> active;
    for (const GameEvent &event : m_GameEvents)
        if (event.State() != GameEvent::EventState::Finished || event.ClaimByDate < ServerNow())
            active.push_back(&event);
    std::stable_sort(active.begin(), active.end(),
                     [](const GameEvent *a, const GameEvent *b) { return a->StartDate < b->StartDate; });
    return active;
}

} // namespace Game
