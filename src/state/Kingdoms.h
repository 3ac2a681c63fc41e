// The world is one grid in which the kingdoms lie side by side, 32 to a row. The servers name a place by its position
// in that grid or by its kingdom's real id; players see a kingdom's display number and the position inside it.
#pragma once
#include "platform/Json.h"
#include <QPointF>

struct Coordinates;

struct KingdomData {
    int RealKingdomID = -1, DisplayKingdomID = -1;
    QString Name;
};

class KingdomsHandler {
  public:
    static constexpr int KingdomWidth = 512, KingdomHeight = 1024, KingdomsOnX = 32;
    enum class MonsterKingdomType : std::int32_t { Normal = 1, Super = 2 }; // which monsters a kingdom has

    std::vector<KingdomData> kingdoms; // the super kingdom last

    void Read(Node json);

    int GetDisplayKingdomId(int realKingdomId) const; // a kingdom that is not listed shows its real id
    int GetRealKingdomId(int displayKingdomId) const; // -1 when there is none
    int GetRealKingdomId(QPointF gridPosition) const;
    QPointF GetKingdomDisplayGridPosition(QPointF gridPosition) const; // inside its kingdom
    QPointF GetGridPositionFromRealKingdom(int displayX, int displayY, int realKingdomId) const;
    QPointF GetGridPosition(int displayX, int displayY, int displayKingdomId) const; // 0, 0 when there is none
    bool IsKingdomDefined(int realKingdomId) const;
    static bool IsOnKingdomBorder(QPoint gridPosition) {
        return gridPosition.x() % KingdomWidth == 0 || gridPosition.y() % KingdomHeight == 0;
    }
    QString GetDisplayKingdomName(int realKingdomId) const;

    // A place as one number, as bookmarks keep it.
    static int GetGridPositionAsInt(QPoint gridPosition) {
        return gridPosition.x() + gridPosition.y() * KingdomWidth * KingdomsOnX;
    }
    static QPoint GetGridPostionAsVector2(int index) {
        return {index % (KingdomWidth * KingdomsOnX), index / (KingdomWidth * KingdomsOnX)};
    }

    QString GetDisplayCoordinatesString(QPointF gridPosition) const;                      // "[X:88  Y:6]"
    QString GetDisplayCoordinatesWithKingdomString(const Coordinates &coordinates) const; // "[S:107  X:88  Y:6]"
    QString GetDisplayCoordinatesWithKingdomString(QPointF gridPosition) const;
    QString Get3DCoordinatesForChat(QPointF gridPosition) const; // "~#107:88:6~", which the chat shows as a link
};

// Two kingdoms that fight in the alliances' battlefield have no display number of their own.
constexpr bool IsBattlefieldKingdom(int kingdomId) { return kingdomId > 511; }

namespace Game {
extern KingdomsHandler m_Kingdoms;
extern KingdomData SuperKingdom; // real id -1 until the document names one
void SetupSuperKingdom(Node json);
} // namespace Game

namespace SuperKingdomHelper {
extern int ArenaRadius; // tiles
}
