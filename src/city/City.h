// The player's city: its buildings by tile, what follows from them, and the builders with their constructions.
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
Building make(int type, int tile); // level 0; a type that does not exist gives a castle
}

class UpgradeBuildingTimer : public HelpableTimer {
  public:
    UpgradeBuildingTimer(Node json, int index);

    std::uint8_t TileId = 0, TypeId = 0;
    std::uint8_t Level = 0; // the one that is being built
    std::uint8_t Index;     // the builder's slot

    QString GetStringType() const override;
    const char *IconName() const { return Index == 2 ? "second_construction_icon" : "construction_icon"; }
};

// One construction that was finished at once: [tile, type, level].
struct UpgradeBuildingData {
    int TileId = 0, TypeId = 0, Level = 0;
    void Read(Node json);
};

// What the servers say of the room in hospital, barracks and prison camp.
struct BuildingCapacities {
    enum Id { HOSPITAL_BEDS = 1, BARACKS_SLOTS = 2, PRISON_CAPACITY = 3 };

    OrderedMap<int, std::uint32_t> capacities;

    std::uint32_t GetHospitalBeds() const; // with the player's bonuses
    std::uint32_t GetPrisonCapacity() const { return capacities.Get(PRISON_CAPACITY); }
    std::uint32_t GetBaracksSlots() const { return capacities.Get(BARACKS_SLOTS); }
};

namespace Game {
inline constexpr int MAX_BUILDERS = 3; // slots are 1 and 2
}

// What a session knows of the player's city. The next one begins with a new record.
struct PlayerCity {
    std::array<std::optional<Building>, 256> m_Buildings;                                   // by tile
    OrderedMap<int, int> m_BuildingsMaxLevel;                                               // by type
    std::array<std::shared_ptr<UpgradeBuildingTimer>, Game::MAX_BUILDERS> m_buildingTimers; // by slot; none while idle
    // By slot: the tile that the builder is called to. Until the servers have answered, it counts as taken.
    std::array<std::optional<int>, Game::MAX_BUILDERS> m_builderCalls;

    std::uint32_t m_TrainCapacity = 0;       // troops at once
    std::uint32_t m_MarchSize = 0;           // troops in one march
    int m_ActiveMarchesCapacity = 0;         // marches at once
    std::uint32_t m_MarketplaceCapacity = 0; // resources in one trade march
    float m_MarketplaceTax = 0;              // percent of them
    BuildingCapacities m_BuildingCapacities;
    bool ItemUpgradeCastleInUse = false; // one that finishes a castle's upgrade at once
};

namespace Game {

extern PlayerCity City;

const Building *GetBuilding(int tile);
int GetBuildingLevel(int buildingType); // of the first one
bool HasBuildingBuilt(int buildingType);
bool HasBuilding(int buildingType);     // or its first one is being built
bool CanBuildAnother(int buildingType); // there may be only one of some
void AddBuilding(const Building &building);
void DemolishBuilding(int tile); // only what may be demolished
bool areConstructionRequirementsMet(int buildingType, int level);
bool CanUpgrade(const Building &building); // right now
void UpdateMarchesCapacity();
std::uint32_t GoldCollectLimit(); // of the gold mine

int NrOfBuilders();
int GetFreeBuilder(); // 0 when all are busy
bool IsBuilding();
UpgradeBuildingTimer *IsBuildingType(int type);
// Every slot counts: the second builder may work on while the perk that brought it is not known yet.
std::shared_ptr<UpgradeBuildingTimer> IsBuildingOnTile(int tileId);
std::shared_ptr<UpgradeBuildingTimer> GetFastestBuildTimer(); // none while no builder works
void FreeUpgradeTimer(int index);

void ResetCity();

} // namespace Game

namespace GameManager {

// What stands on each tile as the city shows it, a first construction included.
extern std::array<std::optional<Building>, CityPlots::count> buildingTiles;
extern std::vector<int> currentlyBuildingTileId; // kept, but nobody asks for it
// For what the servers tell: a newer one may know more buildings and tiles than this game.
bool CanStandOn(int buildingType, int tile);
std::optional<int> GetBuildingTileId(int buildingType); // the highest of its type
const Building *BuildingOn(int tile);                   // none on an empty one

// A building, its level or a construction has changed. Raised at every change, so act on it once a frame at most.
extern Event<> OnRefreshCity;

QString GetBuildingSpriteName(const Building &building); // it grows with the level, in six steps

// Gives the job to its builder, in place of the one before.
void SetUpgradeTimer(const std::shared_ptr<UpgradeBuildingTimer> &timer);
void ReadUpgradeTimers(Node player);

} // namespace GameManager
