#include "city/buildings/UIWindowBuildingDetails.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "city/buildings/StatTables.h"
#include "localization/ScriptLocalization.h"
#include "research/ResearchEvents.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset("Building Details", "Client/City/UIWindowBuildingDetails.qml");

void CityDoors::OpenBuilding(int tile, std::function<void(Component &)> prepare) {
    ScreenManager::Instance()->OpenScreen<UIWindowBuildingDetails>("Building Details", [=](auto &details) {
        details.SetTile(tile);
        Component *panel = prepare ? details.Content() : nullptr;
        if (panel) prepare(*panel);
    });
}

std::optional<Building> UIWindowBuildingDetails::BuildingOn(int tile) {
    const Building *building = GameManager::BuildingOn(tile);
    if (!building) return {};
    return Game::GetBuilding(tile) ? *building : Building{building->Type, 0, tile};
}

std::optional<Building> UIWindowBuildingDetails::BuildingAround(const QQuickItem &part) {
    for (const QQuickItem *item = &part; item; item = item->parentItem())
        if (const auto *window = qobject_cast<const UIWindowBuildingDetails *>(item)) return BuildingOn(window->tile_);
    return {};
}

void UIWindowBuildingDetails::OnShow() {
    const Building *building = GameManager::BuildingOn(tile_);
    _buildingName->setText(building ? BuildingsTypes::names(building->Type) : QString());
    const bool isHospital = building && building->Type == BuildingsTypes::HOSPITAL;
    WhileActive(GameManager::OnUpdateHospitalTroops.Subscribe([this, isHospital](std::uint32_t, bool isInField) {
        if (isHospital && isInField) _buildingName->setText(ScriptLocalization::AvaBattlefieldHospital());
    }));
    panels_.Show(*_buildingHolder, PanelFile());
    WhileActive(GameManager::OnRefreshCity.Subscribe([this] {
        if (!GameManager::BuildingOn(tile_)) return Close(); // it has been torn down
        if (IsShown()) panels_.Show(*_buildingHolder, PanelFile()); // it may have been finished
    }));
    // It may also be finished while another window hides this one.
    WhileActive(onShow.Subscribe([this](BaseScreen *) { panels_.Show(*_buildingHolder, PanelFile()); }));
    if (!building) UINotification::ShowFailure(ScriptLocalization::Error(), ScriptLocalization::PleaseTryAgainLater());
}

QString UIWindowBuildingDetails::PanelFile() const {
    const Building *building = GameManager::BuildingOn(tile_);
    if (!building) return {};
    const QString file = BuildingContent::FileOf(BuildingsTypes::ContentType(building->Type));
    // What players do in a building is possible once the first of its kind is finished.
    const bool isUsable = Game::HasBuildingBuilt(building->Type) || !StatTable::Exists(building->Type);
    return file.isEmpty() || !isUsable ? "Client/City/UIBuildingTable.qml" : file;
}

#include "moc_UIWindowBuildingDetails.cpp"
