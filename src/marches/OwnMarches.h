// The player's own armies: on the march, gathering on the map (also for the alliance), and the selections of troops
// that the player has saved.
#pragma once
#include "marches/MarchTimers.h"
#include "marches/Rally.h"
#include "research/TroopsData.h"

struct PlayerMarchCacheResource {
    std::uint64_t MarchID = 0;
    March::Type MarchType = March::Type::None;
    QPointF CoordInitMarch, CoordFinish; // in the world's grid
    TroopsData Troops;
    float RealTime = 0, InitialTimeLeft = 0; // seconds
    std::uint32_t CommanderId = 0;
    bool HasHero = false;
    DateTime UpdatedAt;

    void Read(Node json);
};

struct PlayerGatheringCacheResource {
    std::uint64_t GatheringId = 0;
    QPointF GridPosition;
    int KingdomId = 0;
    int MapResourceId = 0;
    int Level = -1;
    float Speed = 0; // amount per second
    int CurrentAmount = 0, TotalAmount = 0;
    int UserAllianceId = 0;
    std::uint32_t CommanderId = 0;
    TroopsData Troops;
    std::vector<int> Items;
    bool HasHero = false;
    DateTime StartTime;
    bool IsAllianceGathering = false;

    void Read(Node json);
};

struct MarchPreset {
    int PresetIndex = 0; // its slot, from 1
    std::uint32_t CommanderId = 0;
    QString PresetName;
    TroopsData Troops;

    void Read(Node json);
};

// What a session knows of the player's marches and of the rallies around the player. The next one begins with a new
// record.
struct PlayerMarches {
    std::vector<std::shared_ptr<MarchTimer>> m_MarchTimers;
    std::vector<std::shared_ptr<GatheringTimer>> m_GatheringTimers;
    std::vector<std::shared_ptr<StartRallyTimer>> m_StartRallyTimers;    // of rallies that the player is in
    std::vector<MarchPreset> MarchPresetsList;                           // one for each slot at most
    OrderedMap<std::uint64_t, Rally> OffensiveRallies, DefensiveRallies; // by id
};

namespace Game {

extern PlayerMarches Marches;

void ResetMarches();

} // namespace Game

namespace GameManager {

extern std::vector<PlayerMarchCacheResource> m_PlayerMarchesInfo;
extern std::vector<PlayerGatheringCacheResource> m_PlayerGatheringsInfo;

// One that is known already is replaced and keeps its place in the list of running jobs.
void AddPlayerMarchInfo(Node json);
void RemovePlayerMarchInfo(std::uint64_t marchId); // its timer runs on
void AddPlayerGatheringInfo(Node json, bool isAllianceGathering);
void RemovePlayerGatheringInfo(std::uint64_t gatheringId);
void RemoveAllianceGatheringInfo(std::uint64_t gatheringId);
void SetStartRallyTimer(const std::shared_ptr<StartRallyTimer> &timer);
void EndStartRallyTimer(std::uint64_t rallyId);
void UpdateMarchMenuSoon(); // raises UpdateMarchMenu once for all news that come together

} // namespace GameManager
