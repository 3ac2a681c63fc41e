#include "city/scene/CityGuides.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "city/construction/Requirements.h"
#include "city/construction/UIDrawerBuildMenu.h"
#include "city/scene/CityView.h"
#include "localization/ScriptLocalization.h"
#include "tutorial/Guides.h"
#include "ui/notices/UINotification.h"

namespace GameManager {

static std::optional<int> ChooseTile(int buildingType, int maxLevel) {
    std::optional<int> chosen;
    int best = 1;
    for (const auto &building : buildingTiles) {
        if (!building || building->Type != buildingType) continue;
        if (building->Level >= maxLevel)
            maxLevel = building->Level;
        else if (building->Level >= best)
            best = building->Level;
        else if (chosen)
            continue;
        chosen = building->Tile;
    }
    return chosen;
}

int GetMaxLevelBuilding(int buildingType) {
    int highest = 0;
    for (const auto &building : buildingTiles)
        if (building && building->Type == buildingType) highest = std::max(highest, building->Level);
    return highest;
}

constexpr int goldMineTile = 2;

static bool IsGrown(const Building &building) {
    return building.Level >= Game::m_Requirements.BuildRequirementsData.GetHighestLevel(building.Type);
}

bool BuildingsMaxLevelReached() {
    return std::all_of(buildingTiles.begin(), buildingTiles.end(), [](const auto &building) {
        return !building || building->Tile == goldMineTile || building->Type == BuildingsTypes::GOLD_MINE
               || IsGrown(*building);
    });
}

static void Lead(int buildingType, int maxLevel, bool pointsAtIt) {
    CityView &city = *CityView::Instance();
    const auto built = ChooseTile(buildingType, maxLevel);
    const int tile = built.value_or(city.GetEmptyTileNo(buildingType));
    if (tile == -1)
        return UINotification::ShowFailure(BuildingsTypes::names(buildingType),
                                           ScriptLocalization::BuildingPlacesTaken());
    city.HighlightTile(tile, built.has_value(), pointsAtIt);
    if (pointsAtIt) UIDrawerBuildMenu::GuidedBuildingId = built ? BuildingsTypes::NONE : buildingType;
}

void HighlightBuilding(int buildingType, int maxLevel) { Lead(buildingType, maxLevel, false); }
void GuideBuildingUpgrade(int buildingType, int maxLevel) { Lead(buildingType, maxLevel, true); }

void GuideConstruction(int buildingType) {
    CityView &city = *CityView::Instance();
    if (const UpgradeBuildingTimer *job = Game::IsBuildingType(buildingType)) {
        city.HighlightTile(job->TileId, false, true);
        return SetQuestGuide(GuideType::SpeedUp); // points at the speed-up next
    }
    const int tile = Game::CanBuildAnother(buildingType) ? city.GetEmptyTileNo(buildingType) : -1;
    if (tile == -1) return Lead(buildingType, 1, true);
    city.HighlightTile(tile, false, true);
    UIDrawerBuildMenu::GuidedBuildingId = buildingType;
}

void ShowNextBuilding() {
    CityView &city = *CityView::Instance();
    const auto highlight = [&city](const auto &isWanted) {
        const auto next = std::ranges::find_if(buildingTiles, [&](const auto &building) {
            return building && building->Type != BuildingsTypes::GOLD_MINE && isWanted(*building);
        });
        if (next != buildingTiles.end()) city.HighlightTile((*next)->Tile, true);
        return next != buildingTiles.end();
    };
    if (highlight(Game::CanUpgrade)) return;
    for (const int area : {BuildingsTypes::HOUSE, BuildingsTypes::FARM})
        if (city.GetEmptyTileNo(area) != -1) return city.FindEmptyTile(area);
    const auto canGrow = [](const Building &building) { // its window tells what is missing
        return !IsGrown(building) && !Game::IsBuildingOnTile(building.Tile);
    };
    if (!highlight(canGrow))
        UINotification::Show(ScriptLocalization::BuildingQueueIdle(), ScriptLocalization::MaxLevelReached(),
                             "construction_icon");
}

void OpenBuilding(int buildingType, const QString &missingTitle, const QString &missingText) {
    const auto tile = GameManager::GetBuildingTileId(buildingType);
    if (!tile && missingTitle.isEmpty()) return HighlightBuilding(buildingType, 1);
    if (!tile) return UINotification::Show(missingTitle, missingText, "construction_icon");
    CityDoors::OpenBuilding(*tile);
}

} // namespace GameManager
