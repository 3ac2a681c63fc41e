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

static bool IsWar(const GameEvent &event) { return event.GameEventScope == GameEvent::EventScope::KVKEvent; }

bool IsOutlander(int realKingdomId) {
    return Game::m_User && Game::FindEvent([=](const GameEvent &event) {
               return IsWar(event) && event.State() == GameEvent::EventState::Active
                      && std::ranges::count(OtherKingdoms(event), realKingdomId) > 0;
           });
}

bool IsInvolvedInKvK(int realKingdomId) {
    return Game::FindEvent([=](const GameEvent &event) {
        return IsWar(event) && std::ranges::count(event.AllKingdoms, realKingdomId) > 0;
    });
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
