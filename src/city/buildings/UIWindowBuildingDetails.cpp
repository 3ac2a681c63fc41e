#include "city/buildings/UIWindowBuildingDetails.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "localization/ScriptLocalization.h"
#include "research/ResearchEvents.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset("Building Details", "Client/City/UIWindowBuildingDetails.qml");

void CityDoors::OpenBuilding(int tile, std::function<void(Component &)> prepare) {
    GameManager::activeTileId = tile;
    ScreenManager &screens = *ScreenManager::Instance();
    if (screens.IsScreenShown("Building Details"))
        screens.Hide(screens.Screens().at("Building Details")); // that of another building
    screens.OpenScreen<UIWindowBuildingDetails>("Building Details", [=](auto &details) {
        Component *panel = prepare ? details.Content() : nullptr;
        if (panel) prepare(*panel);
    });
}

void UIWindowBuildingDetails::OnShow() {
    const Building *building = GameManager::ActiveBuilding();
    _buildingName->setText(building ? BuildingsTypes::names(building->Type) : QString());
    WhileActive(GameManager::OnUpdateHospitalTroops.Subscribe([this](std::uint32_t, bool isInField) {
        if (isInField) _buildingName->setText(ScriptLocalization::AvaBattlefieldHospital());
    }));
    _panels.Show(*_buildingHolder, PanelFile());
    if (!building)
        UINotification::Show(ScriptLocalization::Error(), ScriptLocalization::PleaseTryAgainLater(), "_empty");
}

QString UIWindowBuildingDetails::PanelFile() const {
    const Building *building = GameManager::ActiveBuilding();
    if (!building) return {};
    const QString file = BuildingContent::FileOf(BuildingsTypes::ContentType(building->Type));
    return file.isEmpty() ? "Client/City/UIBuildingTable.qml" : file;
}

#include "moc_UIWindowBuildingDetails.cpp"
