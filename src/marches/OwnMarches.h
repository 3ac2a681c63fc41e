// The player's own armies: on the march, gathering on the map (also for the alliance), and the selections of troops
// that the player has saved.
#pragma once
#include "marches/Army.h"
#include "marches/Rally.h"

struct PlayerGathering : Army {
    std::uint64_t Id = 0;
    bool IsForAlliance = false; // in its resource centre
    QPointF Place;              // in the world's grid
    int TileType = 0;
    float Speed = 0;                        // amount per second
    int CurrentAmount = 0, TotalAmount = 0; // what they had at the start, and what they can take
    DateTime StartTime;
    std::shared_ptr<GatheringTimer> Timer; // stays the same when news come, as an army's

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

// What a session knows of the player's marches and of the rallies around the player. The next one begins with a new
// record.
struct PlayerMarches {
    std::vector<MarchingArmy> Armies; // on their way
    std::vector<PlayerGathering> Gatherings;
    std::vector<std::shared_ptr<StartRallyTimer>> m_StartRallyTimers;    // of rallies that the player is in
    std::vector<MarchPreset> MarchPresetsList;                           // one for each slot at most
    OrderedMap<std::uint64_t, Rally> OffensiveRallies, DefensiveRallies; // by id

    const MarchingArmy *FindArmy(std::uint64_t id) const; // none when it has arrived
    const PlayerGathering *FindGathering(std::uint64_t id) const;
    const PlayerGathering *FindGathering(QPointF place, bool isForAlliance) const;
};

namespace Game {

extern PlayerMarches Marches;

void ResetMarches();

} // namespace Game

namespace GameManager {

// What the servers tell of the player's armies, new ones or known ones. They leave the list when they end.
void SetArmy(Node json);
void EndArmy(std::uint64_t armyId);
void SetGathering(Node json, bool isForAlliance);
void EndGathering(std::uint64_t gatheringId);
void SetStartRallyTimer(const Rally &rally); // counts down while the player is in it
void EndStartRallyTimer(std::uint64_t rallyId);
void ForgetRallies();        // the player has left those who hold them
void CheckRallySeenStatus(); // forgets the marks of those that are over: there are few places
void UpdateMarchMenuSoon();  // raises UpdateMarchMenu once for all news that come together

} // namespace GameManager
