// What the servers tell of the timed events.
#include "ava/AvAGameEvent.h"
#include "core/ChangeEvents.h"
#include "events/GlobalBuffs.h"
#include "net/PushHandlers.h"

namespace {

void OnRefreshEvents(Node data) {
    if (data.IsArray()) GameManager::SetGameEvents(data);
}

void OnRefreshAllianceEvent(Node data) {
    Game::m_GameEvents.emplace_back(data, GameEvent::EventScope::AllianceEvent);
    GameManager::UpdateEventPoints();
}

// ---- Progress. The scope names the kind of event; without one it is an event of the player's or the alliance's alone.

using Scope = GameEvent::EventScope;
using Details = std::optional<GameEventComponent> GameEvent::*;

GameEvent *FindEvent(Node id) {
    const auto found = std::find_if(Game::m_GameEvents.begin(), Game::m_GameEvents.end(),
                                    [id = ConvertJson::ToInt32(id)](const GameEvent &event) { return event.Id == id; });
    return found == Game::m_GameEvents.end() ? nullptr : &*found;
}

Scope ReadScope(Node name, Scope undivided) {
    if (!name) return undivided;
    const std::string scope = ConvertJson::ToUtf8(name);
    return scope == "kvk"           ? Scope::KVKEvent
           : scope == "superwonder" ? Scope::SuperWonder
           : scope == "royale"      ? Scope::BattleRoyaleEvent
           : scope == "solo"        ? Scope::UserEvent
                                    : Scope::None;
}

GameEventComponent *FindProgress(Node data, Scope scope, Details details) {
    GameEvent *event = FindEvent(data["id"]);
    return event && event->GameEventScope == scope && event->*details ? &*(event->*details) : nullptr;
}

void OnRefreshEvent(Node data) {
    GameEventComponent *progress =
        FindProgress(data, ReadScope(data["scope"], Scope::UserEvent), &GameEvent::SoloDetails);
    if (!progress) return;
    progress->Points = ConvertJson::ToInt64(data["points"]);
    progress->Rank = ConvertJson::ToInt64(data["rank"]);
    Fields{data}("piggyBankLevel", progress->PiggyBankLevel);
    GameManager::UpdateEventPoints();
}

void OnRefreshAllianceEventPoints(Node data) {
    Scope scope = ReadScope(data["scope"], Scope::AllianceEvent);
    if (scope != Scope::KVKEvent && scope != Scope::SuperWonder) scope = Scope::AllianceEvent;
    GameEventComponent *progress = FindProgress(data, scope, &GameEvent::AllianceDetails);
    if (!progress) return;
    progress->Points = ConvertJson::ToInt64(data["points"]);
    GameManager::UpdateEventPoints();
}

void OnRefreshLeaderboardPrize(Node data) {
    GameEvent *event = FindEvent(data["eventId"]);
    if (event && event->GameEventScope == Scope::AvA && Game::AvAEvent) event = &*Game::AvAEvent;
    if (!event) return;
    const std::string winner = ConvertJson::ToUtf8(data["scope"]);
    const Scope scope = event->GameEventScope;
    const bool isAlliances =
        scope == Scope::AllianceEvent || (scope == Scope::KVKEvent && winner != "user" && winner != "solo");
    if (scope != Scope::UserEvent && scope != Scope::AllianceEvent && scope != Scope::KVKEvent && scope != Scope::AvA)
        return;
    if (auto &progress = isAlliances ? event->AllianceDetails : event->SoloDetails)
        progress->HasClaimableLeaderBoardPrize = true;
}

const PushHandlers pushes{{"onRefreshEvents", OnRefreshEvents},
                          {"onRefreshAllianceEvent", OnRefreshAllianceEvent},
                          {"onRefreshEvent", OnRefreshEvent},
                          {"onRefreshAllianceEventPoints", OnRefreshAllianceEventPoints},
                          {"onRefreshLeaderboardPrize", OnRefreshLeaderboardPrize}};

} // namespace
