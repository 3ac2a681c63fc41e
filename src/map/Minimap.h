// The overview of one kingdom: where its wonders stand and, on the battlefield, the buildings, who gathers and the
// allies.
#pragma once
#include "net/Response.h"
#include "platform/Routine.h"
#include <QPointF>

struct MiniMapBuilding {
    enum class BuildingType : std::int32_t { Wonder, Gathering, Resource, AllianceMember };

    BuildingType Type = BuildingType::Wonder;
    std::int64_t Id = 0;
    QPointF Coordinates; // inside its kingdom
    int TypeId = 0;      // the wonder's
    int AllianceId = 0;  // whose it is; 0 for nobody
    QString AllianceAcronym, AllianceName;
    int TimeLeft = 0;                          // of a building that is being taken
    std::optional<DateTime> OccupationStartAt; // the same

    void Read(Node json);
    QString BuildingName() const;
    bool IsOccupied() const {
        return Type == BuildingType::Gathering || (Type == BuildingType::Wonder && AllianceId > 0);
    }
    bool HasTimer() const { return TimeLeft != 0 && OccupationStartAt; }
    bool OwnedByUserAlliance() const;
};

namespace Game {
extern std::vector<MiniMapBuilding> MiniMapWonders; // of the kingdom last asked for, by their type
extern std::vector<MiniMapBuilding> MiniMapBuildings;
} // namespace Game

namespace GameManager {

// Ask the servers for a kingdom by its real id and fill the lists above.
Routine<Response> GetMinimapWonders(int kingdomId); // the list stays as it was when it is refused
Routine<Response> GetMiniMapBuildings(int kingdomId);

} // namespace GameManager
