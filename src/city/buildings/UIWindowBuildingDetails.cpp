#include "city/buildings/UIWindowBuildingDetails.h"
#include "city/City.h"
#include "city/CityDoors.h"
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

const Building *UIWindowBuildingDetails::BuildingAround(const QQuickItem &part) {
    for (const QQuickItem *item = &part; item; item = item->parentItem())
        if (const auto *window = qobject_cast<const UIWindowBuildingDetails *>(item))
            return GameManager::BuildingOn(window->tile_);
    return nullptr;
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
        if (!GameManager::BuildingOn(tile_)) Close(); // it has been torn down
    }));
    if (!building) UINotification::ShowFailure(ScriptLocalization::Error(), ScriptLocalization::PleaseTryAgainLater());
}

QString UIWindowBuildingDetails::PanelFile() const {
    const Building *building = GameManager::BuildingOn(tile_);
    if (!building) return {};
    const QString file = BuildingContent::FileOf(BuildingsTypes::ContentType(building->Type));
    return file.isEmpty() ? "Client/City/UIBuildingTable.qml" : file;
}

#include "moc_UIWindowBuildingDetails.cpp"
