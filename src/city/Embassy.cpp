#include "city/Embassy.h"
#include "city/construction/Requirements.h"
#include "marches/IncomingMarch.h"
#include "marches/Reinforcements.h"
#include "platform/Numbers.h"

namespace Game {
EmbassyBuildingDetails EmbassyDetails, WonderDetails;
}

static std::uint32_t CapacityAt(int level) {
    return Unsigned(Game::m_Requirements.BuildRequirementsData.GetEmbassyReinforceCapacity(level));
}

void EmbassyBuildingDetails::Read(Node json) {
    *this = {};
    Fields{json}("level", Level)("targetOwner", TargetOwner)("targetDefender", TargetDefender)("targetDefenderSide",
                                                                                               TargetDefenderSide);
    TroopCapacity = CapacityAt(Level);
    Fields{json}("troopCapacity", TroopCapacity);
    Fields{json["totalReinforcements"]}("received", TotalReinforcementsReceived)("sent", TotalReinforcementsSent);
    Defence.Read(json);

    if (json["reinforcementsReceived"]) {
        Fields{json}("reinforcementsReceived", Game::Reinforcements.WonderReinforcements);
        if (!Game::Reinforcements.WonderReinforcements.empty())
            WonderId = Game::Reinforcements.WonderReinforcements.front().WonderId;
        Game::Reinforcements.GetAggregatedWonderReinforcements();
    }
    Fields{json}("incomingMarches", GameManager::WonderIncomingMarches);
}

EmbassyBuildingDetails EmbassyBuildingDetails::AtLevel(int level) const {
    EmbassyBuildingDetails next;
    next.Level = static_cast<std::uint8_t>(std::clamp(level, 0, 255));
    next.TroopCapacity = CapacityAt(level);
    next.TotalReinforcementsReceived = TotalReinforcementsReceived;
    next.TotalReinforcementsSent = TotalReinforcementsSent;
    return next;
}
