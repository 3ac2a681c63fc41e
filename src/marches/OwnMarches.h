// The player's own armies, on the march or gathering on the map (also for the alliance), and the saved troop presets.
#pragma once
#include "marches/Army.h"
#include "marches/Rally.h"

struct PlayerGathering : Army {
    std::uint64_t Id = 0;
    bool IsForAlliance = false; // in the alliance's resource centre
    GridPosition Place;
    int TileType = 0;
    float Speed = 0;                        // amount per second
    int CurrentAmount = 0, TotalAmount = 0; // gathered before StartTime; the most they can take
    DateTime StartTime;
    std::shared_ptr<GatheringTimer> Timer; // updates keep it, as with MarchingArmy

    void Read(Node json);
    void KeepTimer(const PlayerGathering &before);
    void End() const { Timer->ExpireTimer(); }
};

struct MarchPreset {
    int PresetIndex = 0; // its slot, from 1
    std::uint32_t CommanderId = 0;
    QString PresetName;
    TroopsData Troops;

    void Read(Node json);
};

// The player's marches and the rallies around the player. Changes raise UpdateMarchMenu for armies,
// UpdateActiveMarchesViews for gatherings, UpdateRally and OnUpdateMarchPresets. Changes of a rally's members or its
// defender only raise events of their own (MarchEvents.h). Each session starts with a new record.
struct PlayerMarches {
    std::vector<MarchingArmy> Armies; // on the march
    std::vector<PlayerGathering> Gatherings;
    std::vector<std::shared_ptr<StartRallyTimer>> m_StartRallyTimers;    // of rallies that the player is in
    std::vector<MarchPreset> MarchPresetsList;                           // at most one per slot
    OrderedMap<std::uint64_t, Rally> OffensiveRallies, DefensiveRallies; // by id

    const MarchingArmy *FindArmy(std::uint64_t id) const; // null if it has arrived
    bool TimesAlso(const MarchingArmy &entry) const;      // in another list, one of these armies with the same timer
    const PlayerGathering *FindGathering(std::uint64_t id) const;
    const PlayerGathering *FindGathering(GridPosition place, bool isForAlliance) const;
};

namespace Game {

extern PlayerMarches Marches;

void ResetMarches();

} // namespace Game

namespace GameManager {

// Add or update an army or a gathering with the servers' data, or remove it when it has ended.
void SetArmy(Node json);
void EndArmy(std::uint64_t armyId);
void SetGathering(Node json, bool isForAlliance);
void EndGathering(std::uint64_t gatheringId);
// Removes the timer if the player isn't a member. In any case, UpdateRally is raised when the rally has started.
void SetStartRallyTimer(const Rally &rally);
void EndStartRallyTimer(std::uint64_t rallyId);
void ForgetRallies();        // after leaving the alliance or the battlefield
void CheckRallySeenStatus(); // removes ended rallies from the stored list of seen ones, which has 30 places
void UpdateMarchMenuSoon();  // raises UpdateMarchMenu once for several updates in a row

} // namespace GameManager
