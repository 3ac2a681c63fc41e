#include "marches/MarchCounts.h"
#include "city/City.h"
#include "commanders/Commander.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"

namespace MarchManager {

static int CountCommanders(bool (*fits)(const Commander &)) {
    return static_cast<int>(std::ranges::count_if(Game::CommandersHandler.commanders, fits));
}

static int NrOfRalliesAndTroopsAway() {
    return static_cast<int>(std::ranges::count_if(Game::Marches.OffensiveRallies,
                                                  [](const auto &entry) { return entry.second.CountsAsMarch; })
                            + std::ssize(Game::Reinforcements.ReinforcementsSent)
                            + std::ssize(Game::Marches.Gatherings));
}

int NrOfActiveMarches() {
    const auto isOfNoRally = [](const MarchingArmy &march) {
        return march.Type != March::Type::RallyJoin && march.Type != March::Type::Rally;
    };
    return static_cast<int>(std::ranges::count_if(Game::Marches.Armies, isOfNoRally)) + NrOfRalliesAndTroopsAway();
}

bool HasActiveMarches() { return !Game::Marches.Armies.empty() || NrOfRalliesAndTroopsAway() > 0; }

int MyActiveMarchesCapacity() {
    const int capacity = Game::City.m_ActiveMarchesCapacity;
    return Game::MultipleHeroesEnabled
               ? std::min(capacity, CountCommanders([](const Commander &c) { return c.IsUnlocked(); }))
               : capacity;
}

int NrOfAvailableCommanders() {
    return CountCommanders([](const Commander &c) {
        return c.IsUnlocked() && c.playerData.CommanderStatus == Commander::Status::Resting;
    });
}

int NrOfAvailableMarchesLeft() {
    return std::min(MyActiveMarchesCapacity() - NrOfActiveMarches(), NrOfAvailableCommanders());
}

} // namespace MarchManager
