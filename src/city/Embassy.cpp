/*
 * Reads what the server tells about an embassy or a wonder into EmbassyBuildingDetails, and works
 * out the capacity for another level. Read first resets the object, then fills it, and also
 * updates lists shared with the rest of the game: the wonder's reinforcements and the incoming
 * marches.
 */
#include "city/Embassy.h"
#include "city/construction/Requirements.h"
#include "marches/IncomingMarch.h"
#include "marches/OwnMarches.h"
#include "marches/Reinforcements.h"
#include "platform/Numbers.h"

namespace Game {
EmbassyBuildingDetails EmbassyDetails, WonderDetails;
}

static std::uint32_t CapacityAt(int level) {
    return Unsigned(Game::m_Requirements.BuildRequirementsData.GetEmbassyReinforceCapacity(level));
}

// Lists those who come to help at one wonder. Keeps the timers of known marches, since open windows hold them, and the
// enemies, of whom only pushes tell: they may march against any wonder that the player reinforces.
static void ReadIncomingMarches(Node json) {
    std::vector<IncomingMarch> &marches = GameManager::WonderIncomingMarches;
    const std::vector<IncomingMarch> before = marches;
    Fields{json}("incomingMarches", marches);
    // Enemies are dropped here and taken from the earlier list at the end, so none is listed
    // twice.
    std::erase_if(marches, std::mem_fn(&IncomingMarch::IsHostile));
    for (IncomingMarch &march : marches)
        for (const IncomingMarch &known : before)
            if (!Game::Marches.TimesAlso(march)) march.KeepTimer(known);
    std::ranges::copy_if(before, std::back_inserter(marches), &IncomingMarch::IsHostile);
}

void EmbassyBuildingDetails::Read(Node json) {
    *this = {};
    Fields{json}("level", Level)("targetOwner", TargetOwner)("targetDefender", TargetDefender)("targetDefenderSide",
                                                                                               TargetDefenderSide);
    // Needs Level, so it follows the first read. It serves as the default, which a capacity in the
    // reply replaces.
    TroopCapacity = CapacityAt(Level);
    Fields{json}("troopCapacity", TroopCapacity);
    Fields{json["totalReinforcements"]}("received", TotalReinforcementsReceived)("sent", TotalReinforcementsSent);
    Defence.Read(json);

    // Without this key the shared list stays as it was and WonderId remains 0; the same goes for
    // the id if the list is empty.
    if (json["reinforcementsReceived"]) {
        Fields{json}("reinforcementsReceived", Game::Reinforcements.WonderReinforcements);
        if (!Game::Reinforcements.WonderReinforcements.empty())
            WonderId = Game::Reinforcements.WonderReinforcements.front().WonderId;
        Game::Reinforcements.GetAggregatedWonderReinforcements();
    }
    ReadIncomingMarches(json);
}

EmbassyBuildingDetails EmbassyBuildingDetails::AtLevel(int level) const {
    EmbassyBuildingDetails next;
    // Limited to what the field can hold: 300 becomes 255 instead of wrapping to 44. Members not
    // set here, such as Defence, keep their defaults.
    next.Level = static_cast<std::uint8_t>(std::clamp(level, 0, 255));
    next.TroopCapacity = CapacityAt(level);
    next.TotalReinforcementsReceived = TotalReinforcementsReceived;
    next.TotalReinforcementsSent = TotalReinforcementsSent;
    return next;
}
