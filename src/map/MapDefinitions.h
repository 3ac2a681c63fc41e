// The kingdom map's part of the configuration document: resource tiles, monuments, landmarks, wonders and their titles,
// and the limits that apply on the map.
#pragma once
#include "map/MapCacheResource.h"
#include "research/TroopsData.h"
#include "state/Positions.h"

enum class KingdomType : std::int32_t { Normal = 1, Super = 10, AvA = 20 };

// What a tile yields besides its resource: items on the five resource types, a timed bonus on monuments.
struct TileBonus {
    std::vector<int> ItemsIds;
    int MinItems = 0, MaxItems = 0;
    int NeededLoad = 0;                                   // load that a march must gather for the bonus
    int BonusType = 0, BonusValue = 0, BonusDuration = 0; // percent, seconds

    void Read(Node json);
    QString BoostText() const; // "Gathering Speed +10% · 2h"
};

struct ResourceTilesConfig {
    OrderedMap<int, OrderedMap<int, TileBonus>> data; // by resource type, then by level
    void Read(Node json);
    const TileBonus *Find(int resourceType, int level) const;
};

struct SearchMapConfig {
    int Level = 6;     // up to this level, the search only finds monsters near the player's city
    int Distance = 10; // tiles from the city that count as near
};

// A title that a wonder's holder can grant to a player.
struct WonderTitle {
    struct Player {
        int UserId = 0, KingdomId = 0;
        QString UserName, AllianceAcronym;
        void Read(Node json) {
            Fields{json}("userId", UserId)("kingdomId", KingdomId)("userName", UserName)("allianceAcronym",
                                                                                         AllianceAcronym);
        }
    };
    std::vector<std::pair<int, int>> BonusesList; // type and value
    std::optional<Player> AssignedPlayer;

    void Read(Node json);
};

struct Wonder {
    int TypeId = 0;
    TroopsData Troops;                                // that guard it
    int ContestedDuration = 0, ProtectedDuration = 0; // seconds
    int Size = 0, ForestRadius = 0;                   // tiles
    OrderedMap<int, int> Bonuses;

    void Read(Node json);
};

struct WonderTile {
    ::KingdomType KingdomType = ::KingdomType::Normal;
    int X = 0, Y = 0; // inside its kingdom
    int TypeId = 0;

    WonderTile(int kingdomType, Node json);
    DisplayPosition Position() const { return {X, Y}; }
    bool IsMainWonder() const { return TypeId == 1 || TypeId == 10; }
};

namespace Game {

struct LandmarkBonus {
    std::uint32_t BonusID = 0, BonusValue = 0;
    void Read(Node json) { Fields{json}("bonusId", BonusID)("bonusValue", BonusValue); }
};

extern OrderedMap<std::uint32_t, LandmarkBonus> LandmarkBonuses; // by the landmark's type
extern std::uint16_t LandmarkRadius;                             // tiles
extern std::vector<std::pair<MapCacheResource::ResourceType, int>> AttackableTilesLevels;
extern ::ResourceTilesConfig ResourceTilesConfig;
extern ::SearchMapConfig SearchMapConfig;
extern std::vector<Wonder> Wonders;
extern std::vector<WonderTile> WonderTiles;
extern std::uint32_t m_MaxBookmarksCapacity;
extern std::uint64_t m_LimitJumpersResources; // most of each resource that a beginner's teleport takes along
extern float m_TradeMarchBaseSpeed;

extern OrderedMap<std::uint32_t, WonderTitle> wonderTitles, superWonderTitles; // by title id; 1 is the king
inline OrderedMap<std::uint32_t, WonderTitle> &GetWonderTitles(bool superWonder) {
    return superWonder ? superWonderTitles : wonderTitles;
}

} // namespace Game

namespace WarZone {
inline constexpr DisplayPosition wonderCenter{256, 512}; // the same in every kingdom
inline DisplayPosition GetCenterDisplayCoordinates() { return wonderCenter; }
} // namespace WarZone
