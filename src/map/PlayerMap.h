// The player's places on the kingdom map: landmarks, bookmarks, the tutorial's monster.
#pragma once
#include "state/Positions.h"
#include <array>

struct Landmark {
    std::uint32_t Id = 0;
    GridPosition Coordinates;
    QString GetName() const;
};

struct Bookmark {
    enum class AvatarType : std::int32_t { None, Favorites, Friend, Enemy };

    int Slot = 0;
    AvatarType Avatar = AvatarType::None;
    int Coordinates1D = 0; // index of the tile in the world's grid
    QString Name;

    void Read(Node json);
};

// The places that a session knows. A new bookmark raises OnSavedBookmarks, any other change of them
// OnUpdateSavedBookmarks. The landmarks change with the player's kingdom: OnRefreshUser. Each session starts with a new
// record.
struct PlayerPlaces {
    OrderedMap<std::uint32_t, std::vector<Landmark>> m_Landmarks; // by kingdom
    std::array<Landmark, 4> KingdomLandmarks;                     // of the player's kingdom; id 0 for none
    std::vector<Bookmark> m_Bookmarks;
    std::uint32_t m_BookmarksCapacity = 0;
    GridPosition ClosestLowLevelMonsterPosition;
};

namespace Game {

extern PlayerPlaces Places;
void SetLandmarks(Node json);
void SetKingdomLandmarks(int realKingdom); // call after the player's city has moved there

const Bookmark *FindBookmark(GridPosition position); // null if the place has none

inline constexpr std::uint16_t WarZoneRadius = 50;         // tiles
inline constexpr std::uint16_t MiniWonderForestRadius = 7; // tiles

// The tutorial's monster. Its position is stored, to survive a restart.
bool HasMonsterSpawned(); // also updates ClosestLowLevelMonsterPosition
void SetSpawnedMonster(DisplayPosition position, int realKingdom);
void ForgetSpawnedMonster();

QString GetWonderName(int wonderTypeId);
inline constexpr int NoWonderTitle = 99; // what the servers may list for a player who has lost the last title
QString GetWonderTitleTerm(int id, bool isSuperWonder);

void ResetMap();

} // namespace Game
