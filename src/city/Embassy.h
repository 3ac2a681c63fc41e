// The troops that allies have stationed in the player's embassy or in a wonder, and the capacity for them.
#pragma once
#include "marches/Army.h"

struct EmbassyBuildingDetails {
    std::uint8_t Level = 0;
    std::uint32_t TroopCapacity = 0;
    std::uint32_t TotalReinforcementsReceived = 0, TotalReinforcementsSent = 0;
    int WonderId = 0; // 0 for the embassy
    std::uint32_t TargetOwner = 0, TargetDefender = 0;
    std::uint8_t TargetDefenderSide = 0;
    Army Defence; // of a wonder

    // Also updates the lists of a wonder's reinforcements and incoming marches, if the object contains them.
    void Read(Node json);
    EmbassyBuildingDetails AtLevel(int level) const; // after an upgrade
    bool AreReinforcementsPresent() const { return TotalReinforcementsReceived != 0; }
    void ReleaseTroops() { TotalReinforcementsReceived = 0; }
};

namespace Game {
extern EmbassyBuildingDetails EmbassyDetails, WonderDetails;
}
