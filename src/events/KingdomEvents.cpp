#include "events/KingdomEvents.h"
#include "city/City.h"
#include "core/ServerClock.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"

namespace KvKGameEvent {

std::vector<int> OtherKingdoms(const GameEvent &event) {
    std::vector<int> others = event.AllKingdoms;
    std::erase_if(others, [](int kingdom) {
        return Game::m_Kingdoms.GetDisplayKingdomId(kingdom) == Game::m_User->MyOrOriginalDisplayKingdom();
    });
    return others;
}

static const GameEvent *Current() {
    if (!Game::m_User) return nullptr;
    return Game::FindEvent([](const GameEvent &e) { return e.GameEventScope == GameEvent::EventScope::KVKEvent; });
}

bool IsOutlander(int realKingdomId) {
    const GameEvent *event = Current();
    if (!event) return false;
    const std::vector<int> others = OtherKingdoms(*event);
    return std::find(others.begin(), others.end(), realKingdomId) != others.end();
}

bool IsInvolvedInKvK(int realKingdomId) {
    const GameEvent *event = Current();
    return event
           && std::find(event->AllKingdoms.begin(), event->AllKingdoms.end(), realKingdomId)
                  != event->AllKingdoms.end();
}

} // namespace KvKGameEvent

namespace SuperWonderGameEvent {

bool IsActive() { return Game::SuperWonderEvent && Game::ServerNow() > Game::SuperWonderEvent->StartDate; }
bool CanTeleport(int realKingdomId) { return IsActive() || realKingdomId != Game::SuperKingdom.RealKingdomID; }
bool IsOutlander(int realKingdomId) {
    return Game::SuperWonderEvent && Game::m_User && realKingdomId != Game::m_User->MyOrOriginalRealKingdom();
}

} // namespace SuperWonderGameEvent

bool SuperKingdomHelper::IsUserAllowed() {
    return Game::GetBuildingLevel(BuildingsTypes::CASTLE) >= RequiredCastleLevel;
}
