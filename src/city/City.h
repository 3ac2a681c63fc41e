// The player's city: its buildings by tile, the capacities they provide, and the builders with their constructions.
#pragma once
#include "city/ActiveSkin.h"
#include "city/BuildingsTypes.h"
#include "platform/Event.h"
#include "state/QueueTimer.h"
#include <array>

struct Building {
    int Type = BuildingsTypes::NONE;
    int Level = 0;
    int Tile = 0;
    bool operator==(const Building &) const = default;
};

namespace BuildingFactory {
Building make(int type, int tile); // level 0; a castle if the type doesn't exist
}

class UpgradeBuildingTimer : public HelpableTimer {
  public:
    UpgradeBuildingTimer(Node json, int index);

    std::uint8_t TileId = 0, TypeId = 0;
    std::uint8_t Level = 0; // the level under construction
    std::uint8_t Index;     // the builder's slot

    QString GetStringType() const override;
    const char *IconName() const { return Index == 2 ? "second_construction_icon" : "construction_icon"; }
};

// A construction that was finished instantly: [tile, type, level].
struct UpgradeBuildingData {
    int TileId = 0, TypeId = 0, Level = 0;
    void Read(Node json);
};

// Capacities of hospital, barracks and prison camp, as sent by the servers.
struct BuildingCapacities {
    enum Id { HOSPITAL_BEDS = 1, BARACKS_SLOTS = 2, PRISON_CAPACITY = 3 };

    OrderedMap<int, std::uint32_t> capacities;

    std::uint32_t GetHospitalBeds() const; // with the player's bonuses
    std::uint32_t GetPrisonCapacity() const { return capacities.Get(PRISON_CAPACITY); }
    std::uint32_t GetBaracksSlots() const { return capacities.Get(BARACKS_SLOTS); }
};

namespace Game {
inline constexpr int MAX_BUILDERS = 3; // slots 1 and 2; 0 is unused
}

// The state of the player's city. Each session starts with a new record.
struct PlayerCity {
    std::array<std::optional<Building>, 256> m_Buildings;                                   // by tile
    OrderedMap<int, int> m_BuildingsMaxLevel;                                               // by type
    std::array<std::shared_ptr<UpgradeBuildingTimer>, Game::MAX_BUILDERS> m_buildingTimers; // by slot; null while idle
    // By slot: the tile of a requested construction. The builder counts as busy until the servers reply.
    std::array<std::optional<int>, Game::MAX_BUILDERS> m_builderCalls;

    std::uint32_t m_TrainCapacity = 0;       // troops per training
    std::uint32_t m_MarchSize = 0;           // troops in one march
    int m_ActiveMarchesCapacity = 0;         // marches at once
    std::uint32_t m_MarketplaceCapacity = 0; // resources in one trade march
    float m_MarketplaceTax = 0;              // percent of these resources
    BuildingCapacities m_BuildingCapacities;
    bool ItemUpgradeCastleInUse = false; // an item that finishes a castle upgrade instantly
};

namespace Game {

extern PlayerCity City;

const Building *GetBuilding(int tile);
int GetBuildingLevel(int buildingType); // of the first one found
bool HasBuildingBuilt(int buildingType);
bool HasBuilding(int buildingType);     // built or under construction
bool CanBuildAnother(int buildingType); // some types are limited to one
void AddBuilding(const Building &building);
void DemolishBuilding(int tile); // only if its type can be demolished
bool areConstructionRequirementsMet(int buildingType, int level);
bool CanUpgrade(const Building &building); // right now: a builder is free, and all requirements are met
void UpdateMarchesCapacity();
std::uint32_t GoldCollectLimit(); // of the gold mine

int NrOfBuilders();
int GetFreeBuilder(); // slot; 0 when all are busy
bool IsBuilding();
UpgradeBuildingTimer *IsBuildingType(int type);
// Checks all slots: the second builder may be working before the client knows of the perk that unlocks it.
std::shared_ptr<UpgradeBuildingTimer> IsBuildingOnTile(int tileId);
std::shared_ptr<UpgradeBuildingTimer> GetFastestBuildTimer(); // the next one to free a builder; null if none works
void FreeUpgradeTimer(int index);

void ResetCity();

} // namespace Game

namespace GameManager {

// The buildings as the city view shows them, including those whose first level is under construction.
extern std::array<std::optional<Building>, CityPlots::count> buildingTiles;
extern std::vector<int> currentlyBuildingTileId; // maintained, but never read
// Validates server data: newer servers may know more buildings and tiles than this client.
bool CanStandOn(int buildingType, int tile);
std::optional<int> GetBuildingTileId(int buildingType); // of the one with the highest level
const Building *BuildingOn(int tile);                   // null if empty

// A building, its level or a construction has changed. Raised at every change, so react at most once per frame.
inline Event<> OnRefreshCity;

QString GetBuildingSpriteName(const Building &building); // six to eight looks by level, or the castle's skin

// Assigns the construction to its builder, replacing the previous one.
void SetUpgradeTimer(const std::shared_ptr<UpgradeBuildingTimer> &timer);
void ReadUpgradeTimers(Node player);

} // namespace GameManager
