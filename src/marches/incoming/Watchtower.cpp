#include "marches/incoming/Watchtower.h"
#include "city/City.h"
#include "state/PlayerNames.h"

bool Watchtower::Knows(Knowledge what) { return Game::GetBuildingLevel(BuildingsTypes::WATCHTOWER) >= what; }

QString Watchtower::SenderOf(const IncomingMarch &march) {
    return WithAcronym(Knows(Allegiance) ? march.AllianceAcronym : QString(), march.PlayerName);
}
