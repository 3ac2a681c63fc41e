// What the servers tell of the timed events.
#include "events/GlobalBuffs.h"
#include "net/PushHandlers.h"

namespace {

void OnRefreshEvents(Node data) {
    if (data.IsArray()) GameManager::SetGameEvents(data);
}

void OnRefreshAllianceEvent(Node data) {
    Game::m_GameEvents.emplace_back(data, GameEvent::EventScope::AllianceEvent);
}

const PushHandlers pushes{{"onRefreshEvents", OnRefreshEvents}, {"onRefreshAllianceEvent", OnRefreshAllianceEvent}};

} // namespace
