// The battlefield of two alliances: its starting zones, and the benefits of holding its buildings.
#pragma once
#include "state/Positions.h"
#include <QRect>

// The values are types of wonders on the map.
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

// The icon of a building there or of a wonder: blue if the player's alliance holds it, red if another one does, grey if
// nobody does.
QString BuildingSprite(int wonderType, std::optional<bool> isOwn);

// The points that a building gives.
struct AvABuildingRequirement {
    std::uint32_t PointPerMinute = 0;
    std::uint32_t FirstOccupationBonus = 0; // for the first alliance that captures it
    std::uint32_t TroopsRequired = 0, MaxPoints = 0;

    void Read(Node json);
};

// The other benefits of a building, and where it stands.
struct AvABuilding {
    struct Gain {
        std::vector<std::pair<QString, int>> Bonuses; // "OccupationMarchSpeed" …, the end of the text term
        int Teleports = 0;                            // for the alliance
    };
    Gain FirstOccupation, Occupation, SuccessiveOccupation; // the last one for each minute held
    int Size = 0;                                           // radius of its area, in tiles
    std::vector<DisplayPosition> Coordinates;               // of all buildings of this type

    void Read(Node json);
    bool IsMargin(DisplayPosition place) const; // near a building, where nothing else can stand
};

// By type. The keys in JSON are the types' names.
template<class Record> class AvABuildings : public OrderedMap<AvABuildingType, Record> {
  public:
    void Read(Node json);
};

// Places inside the battlefield's kingdom.
struct AvAMapData {
    int Width = 0, Height = 0;            // half the arena's size; its center is the middle of the kingdom
    QRect TopZone, BottomZone;            // where the alliances start; empty if there are none
    int BattlefieldEndNotification = 300; // seconds; how long before the end of the battle the players are warned

    void Read(Node json);
    bool IsInArena(DisplayPosition place) const;
};
