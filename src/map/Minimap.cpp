#include "map/Minimap.h"
#include "ava/AvARequests.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDefinitions.h"
#include "map/MapRequests.h"
#include "map/PlayerMap.h"
#include "state/Game.h"
#include "state/User.h"

using BuildingType = MiniMapBuilding::BuildingType;

void MiniMapBuilding::Read(Node json) {
    Coordinates.Read(Type == BuildingType::AllianceMember ? json : json["coordinates"]);
    Fields{json}("id", Id)("type", TypeId)("allianceId", AllianceId)("allianceAcronym", AllianceAcronym)(
        "allianceName", AllianceName)("timeLeft", TimeLeft)("occupyingStartedAt", OccupationStartAt);
}

QString MiniMapBuilding::BuildingName() const {
    return Type == BuildingType::Wonder ? Game::GetWonderName(TypeId)
                                        : ScriptLocalization::AvaBuildingNameBlacksmithWagon();
}

bool MiniMapBuilding::OwnedByUserAlliance() const {
    return IsOccupied() && Game::m_User && AllianceId == Game::m_User->AllianceId;
}

namespace Game {
std::vector<MiniMapBuilding> MiniMapWonders, MiniMapBuildings;
}

static void Append(std::vector<MiniMapBuilding> &list, Node elements, BuildingType type) {
    ForEach(elements, [&](Node element) {
        list.emplace_back().Type = type;
        list.back().Read(element);
    });
}

namespace GameManager {

Routine<Response> GetMinimapWonders(int kingdomId) {
    const Response response = co_await RequestManager::GetMinimapWonders(kingdomId);
    const Node wonders = response.Message()["wonders"];
    if (!response.IsOk() || !wonders) co_return response;
    auto &list = Game::MiniMapWonders;
    list.clear();
    Append(list, wonders, BuildingType::Wonder);
    for (MiniMapBuilding &wonder : list) // every kingdom has them at the same places
        for (const WonderTile &tile : Game::WonderTiles)
            if (tile.TypeId == wonder.TypeId) {
                wonder.Coordinates = tile.Position();
                break;
            }
    std::stable_sort(list.begin(), list.end(), [](const auto &a, const auto &b) { return a.TypeId < b.TypeId; });
    co_return response;
}

Routine<Response> GetMiniMapBuildings(int kingdomId) {
    auto &list = Game::MiniMapBuildings;
    const Response response = co_await RequestManager::GetMinimapBuildings(kingdomId);
    list.clear();
    if (!response.IsOk()) co_return response;
    const Node buildings = response.Message()["battlefieldBuildings"];
    Append(list, buildings["gatherings"], BuildingType::Gathering);
    Append(list, buildings["resources"], BuildingType::Resource);
    Append(list, buildings["wonders"], BuildingType::Wonder);
    Append(list, response.Message()["allianceMembers"], BuildingType::AllianceMember);
    co_return response;
}

} // namespace GameManager
