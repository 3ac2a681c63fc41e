// The ground on which two alliances fight: where each of them begins, and what its buildings bring to those who hold
// them.
#pragma once
#include "platform/Json.h"
#include <QRect>

// As wonders on the map are numbered.
enum class AvABuildingType {
    None,
    TownHall = 27,
    Stables,
    Saloon,
    BlockHouse,
    Bank,
    GeneralStore,
    TrainStation,
    BlacksmithWagon
};

// The points of a building.
struct AvABuildingRequirement {
    std::uint32_t PointPerMinute = 0;
    std::uint32_t FirstOccupationBonus = 0; // for those who take it first
    std::uint32_t TroopsRequired = 0, MaxPoints = 0;

    void Read(Node json);
};

// What it brings beside them.
struct AvABuilding {
    struct Gain {
        std::vector<std::pair<QString, int>> Bonuses; // "OccupationMarchSpeed" …, which end their texts' names
        int Teleports = 0;                            // for the alliance
    };
    Gain FirstOccupation, Occupation, SuccessiveOccupation; // the last for every minute
    int Size = 0;                                           // how far its ground reaches, in tiles
    std::vector<QPoint> Coordinates;                        // of each that stands there

    void Read(Node json);
    bool IsMargin(QPoint place) const; // nothing else can stand there
};

// From an object that has the types' names for keys.
template<class Record> class AvABuildings : public OrderedMap<AvABuildingType, Record> {
  public:
    void Read(Node json);
};

// Places inside the battlefield's kingdom.
struct AvAMapData {
    int Width = 0, Height = 0;            // half of the arena's: it lies around the middle of its kingdom
    QRect TopZone, BottomZone;            // where the alliances begin; empty when there are none
    int BattlefieldEndNotification = 300; // seconds before the end of the battle, when the players are warned

    void Read(Node json);
    bool IsInArena(QPointF place) const;
};
