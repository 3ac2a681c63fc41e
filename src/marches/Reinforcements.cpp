#include "marches/Reinforcements.h"
#include "core/ServerClock.h"
#include "marches/IncomingMarch.h"
#include "marches/OwnMarches.h"
#include "state/Game.h"
#include "state/User.h"

void ReinforcementPlayerDetails::Read(Node json) {
    Fields{json}("id", Id)("name", Name)("allianceId", AllianceId)("allianceAcronym", AllianceAcronym);
}

void Reinforcements::Read(Node json) {
    Army::Read(json);
    Fields{json["wonder"]}("id", WonderId)("type", WonderType);
    Fields{json}("player", PlayerDetails)("coordinates", Coordinates)("troopsCount", TroopsCount)("released",
                                                                                                  AreReleased);
}

void ReinforcementsManager::ClearReinforcements() {
    ReinforcementsSent.clear();
    ReinforcementsReceived.clear();
    AggregatedPlayerReinforcements.Reset();
    AggregatedWonderReinforcements.Reset();
}

static void Add(TroopsData &sum, const TroopsData &more) {
    for (const auto &[tier, type, count] : more.troops) sum.AddTroop(tier, type, count);
}

TroopsData ReinforcementsManager::Sum(const std::vector<::Reinforcements> &reinforcements) {
    TroopsData sum;
    for (const ::Reinforcements &group : reinforcements) Add(sum, group.Troops);
    return sum;
}

TroopsData ReinforcementsManager::GetAggregatedIncomingReinforcements(const std::vector<IncomingMarch> &marches) {
    TroopsData sum;
    for (const IncomingMarch &march : marches)
        if (march.Type == March::Type::Reinforce) Add(sum, march.Troops);
    return sum;
}

namespace Game {

ReinforcementsManager Reinforcements;

bool HasReinforcementsAt(GridPosition place) {
    return std::ranges::any_of(Reinforcements.ReinforcementsSent, [place](const ::Reinforcements &sent) {
        return sent.Coordinates.Get2DCoordinates(sent.Coordinates.K) == place;
    });
}

bool IsReinforcing(GridPosition place) {
    const auto marches = [place](const MarchingArmy &march) {
        return march.Type == March::Type::Reinforce && march.Way.To() == place;
    };
    return HasReinforcementsAt(place) || std::ranges::any_of(Marches.Armies, marches);
}

static bool IsOnWonderOfUser(const RallyTarget &target) {
    return target.Type == ReportTargetType::Wonder && HasReinforcementsAt(target.Coordinates);
}

static bool IsOnUser(const RallyTarget &target) { return m_User->OwnCoordinates(target.Coordinates); }

std::vector<Rally> RalliesPreparedAgainstUser() {
    std::vector<Rally> rallies;
    for (const auto &[id, rally] : Marches.DefensiveRallies)
        if (ServerNow() < rally.StartTime && (IsOnUser(rally.Target) || IsOnWonderOfUser(rally.Target)))
            rallies.push_back(rally);
    return rallies;
}

bool DefensiveRalliesOnUser() {
    return std::any_of(Marches.DefensiveRallies.begin(), Marches.DefensiveRallies.end(), [](const auto &entry) {
        const Rally &rally = entry.second;
        return (ServerNow() < rally.StartTime && IsOnUser(rally.Target)) || IsOnWonderOfUser(rally.Target);
    });
}

} // namespace Game
