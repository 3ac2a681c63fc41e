#include "city/City.h"
#include "account/AccountManager.h"
#include "alliances/AllianceHelp.h"
#include "bonuses/Bonuses.h"
#include "city/Embassy.h"
#include "city/construction/Requirements.h"
#include "city/scene/CityMap.h"
#include "core/scene/SceneUtils.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchEvents.h"
#include "platform/Numbers.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include <span>

using namespace BuildingsTypes;

Building BuildingFactory::make(int type, int tile) {
    if (Exists(type)) return {type, 0, tile};
    qWarning("Building type does not exist.");
    return {CASTLE, 0, tile};
}

UpgradeBuildingTimer::UpgradeBuildingTimer(Node json, int index)
    : HelpableTimer(json)
    , Index(static_cast<std::uint8_t>(index)) {
    Fields{json}("tile_id", TileId)("type_id", TypeId)("level", Level);
    Description = ScriptLocalization::BuildingJob()
                      .replace("{BUILDING}", names(TypeId))
                      .replace("{LEVEL}", QString::number(Level));
}

QString UpgradeBuildingTimer::GetStringType() const { return Index < 2 ? "upgrade" : QString("upgrade%1").arg(Index); }

void UpgradeBuildingData::Read(Node json) {
    TileId = ConvertJson::ToInt32(json.At(0));
    TypeId = ConvertJson::ToInt32(json.At(1));
    Level = ConvertJson::ToInt32(json.At(2));
}

std::uint32_t BuildingCapacities::GetHospitalBeds() const {
    const float bonus = Game::m_Bonuses.GetBonusValue(Bonuses::HospitalCapacity, true);
    return Truncate<std::uint32_t>((bonus / 100 + 1) * static_cast<float>(capacities.Get(HOSPITAL_BEDS)));
}

namespace Game {

PlayerCity City;

namespace {

const BuildRequirementsData &Definitions() { return m_Requirements.BuildRequirementsData; }

const Building *FindBuilding(int type) {
    for (const auto &building : City.m_Buildings)
        if (building && building->Type == type) return &*building;
    return nullptr;
}

void RemoveTrainCapacity(const Building &barracks) {
    City.m_TrainCapacity -= std::min(City.m_TrainCapacity, Definitions().GetCapacity(BARRACKS, barracks.Level));
}

} // namespace

const Building *GetBuilding(int tile) {
    const auto slot = static_cast<std::size_t>(tile);
    return slot < City.m_Buildings.size() && City.m_Buildings[slot] ? &*City.m_Buildings[slot] : nullptr;
}

int GetBuildingLevel(int buildingType) {
    const Building *building = FindBuilding(buildingType);
    return building ? building->Level : 0;
}

bool HasBuildingBuilt(int buildingType) { return FindBuilding(buildingType) != nullptr; }

bool HasBuilding(int buildingType) {
    return HasBuildingBuilt(buildingType) || std::ranges::any_of(City.m_buildingTimers, [=](const auto &job) {
               return job && job->TypeId == buildingType;
           });
}

bool CanBuildAnother(int buildingType) { return !IsOnly(buildingType) || !HasBuilding(buildingType); }

void AddBuilding(const Building &building) {
    const auto tile = static_cast<std::size_t>(building.Tile);
    if (tile >= City.m_Buildings.size()) return;
    const BuildRequirementsData &definitions = Definitions();
    const auto [type, level, _] = building;

    if (const auto &before = City.m_Buildings[tile]; before && before->Type == BARRACKS) RemoveTrainCapacity(*before);
    City.m_Buildings[tile] = building;
    if (type == CASTLE) City.m_MarchSize = Unsigned(definitions.GetMarchSize(level));
    if (type == BARRACKS) City.m_TrainCapacity += definitions.GetCapacity(BARRACKS, level);
    int &highest = City.m_BuildingsMaxLevel[type];
    highest = std::max(highest, level);
    if (type == MARKETPLACE) {
        City.m_MarketplaceCapacity = Unsigned(definitions.GetResourceHelpCapacity(level));
        City.m_MarketplaceTax = std::max(definitions.GetKingTax(level), 0.f)
                                + static_cast<float>(std::max(definitions.GetTradeTax(level), 0));
    }
    if (type == EMBASSY) EmbassyDetails = EmbassyDetails.AtLevel(level);
    if (tile == CityPlots::castle) UpdateMarchesCapacity();
    GameManager::OnRefreshCity();
}

void DemolishBuilding(int tile) {
    const Building *found = GetBuilding(tile);
    if (!found || !Definitions().CanDemolish(found->Type)) return;
    const Building removed = *found;
    City.m_Buildings[static_cast<std::size_t>(tile)].reset();
    if (removed.Type == BARRACKS) RemoveTrainCapacity(removed);
    if (int *highest = City.m_BuildingsMaxLevel.Find(removed.Type)) {
        *highest = 0;
        for (const auto &building : City.m_Buildings)
            if (building && building->Type == removed.Type) *highest = std::max(*highest, building->Level);
    }
    GameManager::OnRefreshCity();
}

bool areConstructionRequirementsMet(int buildingType, int level) {
    const BuildRequirementsData &definitions = Definitions();
    const auto allMet = [](const OrderedMap<int, int> *needed, const auto &isMet) {
        return !needed || std::all_of(needed->begin(), needed->end(), [&](const auto &need) {
            return isMet(need.first, need.second);
        });
    };
    return allMet(definitions.GetBuildingsNeeded(buildingType, level),
                  [](int type, int needed) {
                      const int *highest = City.m_BuildingsMaxLevel.Find(type);
                      return highest && *highest >= needed;
                  })
           && allMet(definitions.GetResourcesNeeded(buildingType, level),
                     [](int type, int amount) { return ResourceAmount(type) >= Unsigned(amount); })
           && allMet(definitions.GetItems(buildingType, level),
                     [](int item, int count) { return m_Items.GetItemsNoOwned(item) >= count; })
           && (buildingType != GOLD_MINE || AccountManager::IsFbAuthenticated); // its gold comes from Facebook friends
}

bool CanUpgrade(const Building &building) {
    return GetFreeBuilder() != 0 && !IsBuildingOnTile(building.Tile)
           && Definitions().HasBuildingOfLevel(building.Type, building.Level + 1)
           && areConstructionRequirementsMet(building.Type, building.Level + 1);
}

// Does nothing before the castle is known: AddBuilding calls it again then.
void UpdateMarchesCapacity() {
    const Building *castle = GetBuilding(CityPlots::castle);
    if (!castle) return;
    City.m_ActiveMarchesCapacity = m_Requirements.ResearchRequirementsData.GetExtraMarchSlot()
                                   + std::max(Definitions().GetActiveMarchesCapacity(castle->Level), 0);
    if (Store.VipState.IsActive)
        City.m_ActiveMarchesCapacity +=
            static_cast<int>(m_Requirements.ResearchRequirementsData.GetVipLevelExtraMarchSlots());
    GameManager::UpdateMarchMenu();
}

std::uint32_t GoldCollectLimit() {
    return Unsigned(Definitions().GetTotalCollectionLimit(GetBuildingLevel(GOLD_MINE)));
}

int NrOfBuilders() { return Store.IsPerkAvailable(Perks::Type::secondBuilder) ? 2 : 1; }

namespace {
UpgradeBuildingTimer *FindJob(const auto &isWanted) {
    for (std::size_t slot = 1; slot <= static_cast<std::size_t>(NrOfBuilders()); ++slot)
        if (City.m_buildingTimers[slot] && isWanted(*City.m_buildingTimers[slot]))
            return City.m_buildingTimers[slot].get();
    return nullptr;
}
} // namespace

int GetFreeBuilder() {
    for (std::size_t slot = 1; slot <= static_cast<std::size_t>(NrOfBuilders()); ++slot)
        if (!City.m_buildingTimers[slot] && !City.m_builderCalls[slot]) return static_cast<int>(slot);
    return 0;
}

bool IsBuilding() {
    return FindJob([](const UpgradeBuildingTimer &) { return true; }) != nullptr;
}

UpgradeBuildingTimer *IsBuildingType(int type) {
    return FindJob([type](const UpgradeBuildingTimer &job) { return job.TypeId == type; });
}

std::shared_ptr<UpgradeBuildingTimer> IsBuildingOnTile(int tileId) {
    const auto found = std::find_if(City.m_buildingTimers.begin(), City.m_buildingTimers.end(),
                                    [tileId](const auto &job) { return job && job->TileId == tileId; });
    return found == City.m_buildingTimers.end() ? nullptr : *found;
}

std::shared_ptr<UpgradeBuildingTimer> GetFastestBuildTimer() {
    std::shared_ptr<UpgradeBuildingTimer> fastest;
    for (const auto &job : std::span(City.m_buildingTimers).subspan(1, static_cast<std::size_t>(NrOfBuilders())))
        if (job && (!fastest || job->TimeLeft() < fastest->TimeLeft())) fastest = job;
    return fastest;
}

void FreeUpgradeTimer(int index) {
    if (index < 1 || index >= MAX_BUILDERS) return;
    if (const auto job = std::move(City.m_buildingTimers[static_cast<std::size_t>(index)])) job->ExpireTimer();
    GameManager::OnRefreshCity();
}

void ResetCity() {
    City = {};
    EmbassyDetails = {};
    GameManager::buildingTiles = {};
    GameManager::OnRefreshCity();
}

} // namespace Game

namespace GameManager {

std::array<std::optional<Building>, CityPlots::count> buildingTiles;
std::vector<int> currentlyBuildingTileId;

const Building *BuildingOn(int tile) {
    const auto index = static_cast<std::size_t>(tile);
    return index < buildingTiles.size() && buildingTiles[index] ? &*buildingTiles[index] : nullptr;
}

std::optional<int> GetBuildingTileId(int buildingType) {
    const Building *highest = nullptr;
    for (const auto &building : buildingTiles)
        if (building && building->Type == buildingType && (!highest || building->Level > highest->Level))
            highest = &*building;
    return highest ? std::optional(highest->Tile) : std::nullopt;
}

QString GetBuildingSpriteName(const Building &building) {
    if (building.Type == CASTLE && !Game::ActiveSkin.IsFourthOfJuly())
        if (const QString skin = Game::ActiveSkin.SpriteName(); !skin.isEmpty()) return skin;
    const QString name = stringId(building.Type) + "_%1";
    constexpr int lastLook = 25; // higher levels look the same
    int look = Utils::GetBuildingLevelIcon(std::min(building.Level, lastLook), building.Type);
    while (look > 6 && !CityMap::Get().sprites.contains(name.arg(look))) --look;
    return name.arg(look);
}

bool CanStandOn(int buildingType, int tile) {
    if (BuildingsTypes::Exists(buildingType) && tile >= 0 && tile < std::ssize(buildingTiles)) return true;
    qWarning("There is no building %d, or no tile %d.", buildingType, tile);
    return false;
}

void SetUpgradeTimer(const std::shared_ptr<UpgradeBuildingTimer> &timer) {
    Game::FreeUpgradeTimer(timer->Index);
    const UpgradeBuildingTimer &job = *(Game::City.m_buildingTimers.at(timer->Index) = timer);
    DisplayTimer(timer);
    currentlyBuildingTileId.push_back(job.TileId);
    if (CanStandOn(job.TypeId, job.TileId) && !buildingTiles[job.TileId])
        buildingTiles[job.TileId] = Building{job.TypeId, job.Level, job.TileId};
    OnRefreshCity();
}

void ReadUpgradeTimers(Node player) {
    currentlyBuildingTileId.clear();
    for (int slot = 1; slot < Game::MAX_BUILDERS; ++slot) {
        const Node json = player[slot == 1 ? "upgradeTimer" : "upgrade2Timer"];
        if (!ConvertJson::HasChildNodes(json)) continue;
        const auto timer = std::make_shared<UpgradeBuildingTimer>(json, slot);
        SetUpgradeTimer(timer);
        UpdateUserHelp(*timer, timer->TypeId, timer->Level, json);
    }
}

} // namespace GameManager
