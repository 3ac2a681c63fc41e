#include "events/KingdomEvents.h"
#include "city/City.h"
#include "core/ServerClock.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"

namespace KvKGameEvent {

static bool IsOwn(int kingdom) {
    return Game::m_Kingdoms.GetDisplayKingdomId(kingdom) == Game::m_User->MyOrOriginalDisplayKingdom();
}

std::vector<int> OtherKingdoms(const GameEvent &event) {
    std::vector<int> others = event.AllKingdoms;
    std::erase_if(others, IsOwn);
    return others;
}

static bool IsAtWar(const GameEvent &event, int kingdom) {
    return event.GameEventScope == GameEvent::EventScope::KVKEvent
           && std::ranges::count(event.AllKingdoms, kingdom) > 0;
}

bool IsOutlander(int realKingdomId) {
    const auto isEnemy = [=](const GameEvent &event) {
        return IsAtWar(event, realKingdomId) && event.State() == GameEvent::EventState::Active;
    };
    return Game::m_User && Game::FindEvent(isEnemy) && !IsOwn(realKingdomId);
}

bool IsInvolvedInKvK(int realKingdomId) {
    return Game::FindEvent([=](const GameEvent &event) { return IsAtWar(event, realKingdomId); });
}

} // namespace KvKGameEvent

namespace SuperWonderGameEvent {

bool IsActive() { return Game::SuperWonderEvent && Game::ServerNow() > Game::SuperWonderEvent->StartDate; }
bool IsActiveAndRunning() { return Game::SuperWonderEvent && Game::SuperWonderEvent->IsRunning(); }
bool CanTeleport(int realKingdomId) { return IsActive() || realKingdomId != Game::SuperKingdom.RealKingdomID; }
bool IsOutlander(int realKingdomId) {
    return Game::SuperWonderEvent && Game::m_User && realKingdomId != Game::m_User->MyOrOriginalRealKingdom();
}

} // namespace SuperWonderGameEvent

bool SuperKingdomHelper::IsUserAllowed() {
    return Game::GetBuildingLevel(BuildingsTypes::CASTLE) >= RequiredCastleLevel;
}
