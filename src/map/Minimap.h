// The data of a kingdom's overview map: its wonders and, on the battlefield, buildings, gatherers and allies.
#pragma once
#include "net/Response.h"
#include "platform/Routine.h"
#include "state/Positions.h"

struct MiniMapBuilding {
    enum class BuildingType : std::int32_t { Wonder, Gathering, Resource, AllianceMember };

    BuildingType Type = BuildingType::Wonder;
    std::int64_t Id = 0;
    DisplayPosition Coordinates;
    int TypeId = 0;     // of the wonder
    int AllianceId = 0; // its holder; 0 for nobody
    QString AllianceAcronym, AllianceName;
    int TimeLeft = 0;                          // seconds from OccupationStartAt until the building is taken
    std::optional<DateTime> OccupationStartAt; // set while it is being taken

    void Read(Node json);
    QString BuildingName() const;
    bool IsOccupied() const {
        return Type == BuildingType::Gathering || (Type == BuildingType::Wonder && AllianceId > 0);
    }
    bool HasTimer() const { return TimeLeft != 0 && OccupationStartAt; }
    bool OwnedByUserAlliance() const;
};

namespace Game {
extern std::vector<MiniMapBuilding> MiniMapWonders; // of the last requested kingdom, sorted by type
extern std::vector<MiniMapBuilding> MiniMapBuildings;
} // namespace Game

namespace GameManager {

// Request the data of a kingdom by its real id and fill the lists above.
Routine<Response> GetMinimapWonders(int kingdomId); // keeps the old list if the request fails
Routine<Response> GetMiniMapBuildings(int kingdomId);

} // namespace GameManager
