// The world is one grid in which the kingdoms lie side by side, 32 in a row. The servers send a position in that grid,
// or one inside a kingdom with the kingdom's real id. Players see the display number of the kingdom instead.
#pragma once
#include "state/Positions.h"

struct Coordinates;

struct KingdomData {
    int RealKingdomID = -1, DisplayKingdomID = -1;
    QString Name;
};

class KingdomsHandler {
  public:
    static constexpr int KingdomWidth = 512, KingdomHeight = 1024, KingdomsOnX = 32;
    static constexpr int KingdomsOnY = 128; // as many rows as leave room for each position as a single number
    enum class MonsterKingdomType : std::int32_t { Normal = 1, Super = 2 }; // which monsters a kingdom has

    std::vector<KingdomData> kingdoms; // the super kingdom last

    void Read(Node json);

    int GetDisplayKingdomId(int realKingdomId) const; // the real id if the kingdom is not listed
    int GetRealKingdomId(int displayKingdomId) const; // -1 when there is none
    int GetRealKingdomId(GridPosition position) const;
    DisplayPosition GetKingdomDisplayGridPosition(GridPosition position) const;
    GridPosition GetGridPositionFromRealKingdom(DisplayPosition position, int realKingdomId) const;
    GridPosition GetGridPosition(DisplayPosition position, int displayKingdomId) const; // 0, 0 when there is none
    bool IsKingdomDefined(int realKingdomId) const;
    static bool IsInKingdom(DisplayPosition position) { // rather than beyond its border
        const auto [x, y] = position;
        return x >= 0 && x < KingdomWidth && y >= 0 && y < KingdomHeight;
    }
    static bool IsOnKingdomBorder(GridPosition position) {
        return position.x % KingdomWidth == 0 || position.y % KingdomHeight == 0;
    }
    QString GetDisplayKingdomName(int realKingdomId) const;

    // A position as a single number, as stored in bookmarks.
    static int GetGridPositionAsInt(GridPosition position) {
        return position.x + position.y * KingdomWidth * KingdomsOnX;
    }
    static GridPosition GetGridPostionAsVector2(int index) {
        return {index % (KingdomWidth * KingdomsOnX), index / (KingdomWidth * KingdomsOnX)};
    }

    QString GetDisplayCoordinatesString(GridPosition position) const;                     // "[X:88  Y:6]"
    QString GetDisplayCoordinatesWithKingdomString(const Coordinates &coordinates) const; // "[S:107  X:88  Y:6]"
    QString GetDisplayCoordinatesWithKingdomString(GridPosition position) const;
    QString Get3DCoordinatesForChat(GridPosition position) const; // "~#107:88:6~", which the chat shows as a link
};

// The battlefields of the alliances' battle are kingdoms without a display number.
constexpr bool IsBattlefieldKingdom(int kingdomId) { return kingdomId > 511; }

namespace Game {
extern KingdomsHandler m_Kingdoms;
extern KingdomData SuperKingdom; // its real id is -1 until the servers have sent one
void SetupSuperKingdom(Node json);
} // namespace Game

namespace SuperKingdomHelper {
extern int ArenaRadius; // tiles
}
