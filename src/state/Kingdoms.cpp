#include "state/Kingdoms.h"
#include "core/GameSwitcher.h"
#include "platform/Log.h"
#include "state/Coordinates.h"

namespace Game {
KingdomsHandler m_Kingdoms;
KingdomData SuperKingdom;

void SetupSuperKingdom(Node json) {
    SuperKingdom = {ConvertJson::ToInt32(json["k"]), ConvertJson::ToInt32(json["displayedId"]),
                    ConvertJson::ToString(json["name"])};
    if (json["available"]) SuperKingdomHelper::ArenaRadius = ConvertJson::ToInt32(json["available"]["y"]);
}
} // namespace Game

namespace SuperKingdomHelper {
int ArenaRadius = 40;
}

void KingdomsHandler::Read(Node json) {
    kingdoms.clear();
    kingdoms.reserve(json.Size() + 1);
    ForEach(json, [this](std::string_view id, Node value) {
        KingdomData &kingdom = kingdoms.emplace_back(ConvertJson::KeyTo<int>(id), 0);
        Fields{value}("displayedId", kingdom.DisplayKingdomID)("name", kingdom.Name);
    });
    if (Game::SuperKingdom.RealKingdomID >= 0) kingdoms.push_back(Game::SuperKingdom);
}

static const KingdomData *Find(const std::vector<KingdomData> &kingdoms, int realKingdomId) {
    for (const KingdomData &kingdom : kingdoms)
        if (kingdom.RealKingdomID == realKingdomId) return &kingdom;
    return nullptr;
}

int KingdomsHandler::GetDisplayKingdomId(int realKingdomId) const {
    const KingdomData *kingdom = Find(kingdoms, realKingdomId);
    return kingdom ? kingdom->DisplayKingdomID : realKingdomId;
}

int KingdomsHandler::GetRealKingdomId(int displayKingdomId) const {
    for (const KingdomData &kingdom : kingdoms)
        if (kingdom.DisplayKingdomID == displayKingdomId) return kingdom.RealKingdomID;
    if (IsBattlefieldKingdom(displayKingdomId) && displayKingdomId < KingdomsOnX * KingdomsOnY) return displayKingdomId;
    if (displayKingdomId == Game::SuperKingdom.DisplayKingdomID) return Game::SuperKingdom.RealKingdomID;
    Log::Warning(QString("kingdom not found : %1").arg(displayKingdomId));
    return -1;
}

int KingdomsHandler::GetRealKingdomId(GridPosition position) const {
    return position.x / KingdomWidth + KingdomsOnX * (position.y / KingdomHeight);
}

DisplayPosition KingdomsHandler::GetKingdomDisplayGridPosition(GridPosition position) const {
    return {position.x % KingdomWidth, position.y % KingdomHeight};
}

GridPosition KingdomsHandler::GetGridPositionFromRealKingdom(DisplayPosition position, int realKingdomId) const {
    if (realKingdomId < 0) return {};
    return {position.x + KingdomWidth * (realKingdomId % KingdomsOnX),
            position.y + KingdomHeight * (realKingdomId / KingdomsOnX)};
}

GridPosition KingdomsHandler::GetGridPosition(DisplayPosition position, int displayKingdomId) const {
    return GetGridPositionFromRealKingdom(position, GetRealKingdomId(displayKingdomId));
}

bool KingdomsHandler::IsKingdomDefined(int realKingdomId) const {
    return IsBattlefieldKingdom(realKingdomId) || Find(kingdoms, realKingdomId);
}

QString KingdomsHandler::GetDisplayKingdomName(int realKingdomId) const {
    if (const KingdomData *kingdom = Find(kingdoms, realKingdomId)) return kingdom->Name;
    return IsBattlefieldKingdom(realKingdomId) ? "Duel Town*" : QString::number(realKingdomId);
}

QString KingdomsHandler::GetDisplayCoordinatesString(GridPosition position) const {
    const auto [x, y] = GetKingdomDisplayGridPosition(position);
    return QString("[X:%1  Y:%2]").arg(x).arg(y);
}

QString KingdomsHandler::GetDisplayCoordinatesWithKingdomString(const Coordinates &coordinates) const {
    return QString("[%1:%2  X:%3  Y:%4]")
        .arg(GameSwitcherSettings::KingdomLetter())
        .arg(coordinates.DisplayedK)
        .arg(coordinates.X)
        .arg(coordinates.Y);
}

static Coordinates InKingdom(const KingdomsHandler &kingdoms, GridPosition position) {
    const auto [x, y] = kingdoms.GetKingdomDisplayGridPosition(position);
    Coordinates coordinates(x, y);
    coordinates.K = kingdoms.GetRealKingdomId(position);
    coordinates.DisplayedK = kingdoms.GetDisplayKingdomId(coordinates.K);
    return coordinates;
}

QString KingdomsHandler::GetDisplayCoordinatesWithKingdomString(GridPosition position) const {
    return GetDisplayCoordinatesWithKingdomString(InKingdom(*this, position));
}

QString KingdomsHandler::Get3DCoordinatesForChat(GridPosition position) const {
    const Coordinates place = InKingdom(*this, position);
    return QString("~#%1:%2:%3~").arg(place.DisplayedK).arg(place.X).arg(place.Y);
}
