#include "state/BuildRequirements.h"
#include "platform/Numbers.h"

namespace Game {
std::uint8_t constructionMaxLevel = 0;
}

namespace {

void ReadBonuses(Node json, OrderedMap<QString, int> &bonuses) {
    for (const auto &[bonus, value] : json.Members())
        if (const int percent = ConvertJson::ToInt32(value); percent >= 1)
            bonuses.Add(ConvertJson::KeyTo<QString>(bonus), percent);
}

} // namespace

void BuildRequirementLevel::Read(Node json) {
    Fields{json}("time", Time)("marchCapacity", MarchCapacity)("activeMarchesCapacity", ActiveMarchesCapacity)(
        "activeScoutMarchesCapacity", ActiveScoutsCapacity)("maxAllianceHelp", MaxAllianceHelp)("totalPower", TotalPower)(
        "trapCapacity", TrapCapacity)("production", Production)("capacity", Capacity)("totalScout", TotalScout)(
        "totalTax", TotalTax)("kingTax", KingTax)("totalResourceHelpCapacity", TotalResourceHelpCapacity)(
        "totalCollectionLimit", TotalCollectionLimit)("totalReinforceCapacity", TotalReinforceCapacity)(
        "totalRallyCapacity", TotalRallyCapacity)("buildings", Buildings)("resources", Resources)(
        "imprisonedKilledPercentage", ImprisonedKilledPercentage)("resurrectCapacity", LiberateCapacity)("reviveTime",
                                                                                                     LiberateTime);
    if (json["capacity"].IsObject()) Fields{json}("capacity", StoreCapacity);
    ReadBonuses(json["bonuses"], Bonuses);
    ReadBonuses(json["totalBonuses"], TotalBonuses);
    LevelRewards::Read(json["rewards"], "resources");
    Fields{json["rewards"]}("resources", RewardResources);
    for (const json::value &item : json["requirements"]["items"].Elements())
        ItemsRequired.Add(ConvertJson::ToInt32(Node(item)["id"]), ConvertJson::ToInt32(Node(item)["amount"]));
}
