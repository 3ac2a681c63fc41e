#include "city/buildings/UIWindowBuildingDetails.h"
#include "city/City.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include <QQmlComponent>
#include <QQmlEngine>

static const ScreenAsset asset("Building Details", "Client/City/UIWindowBuildingDetails.qml");

static std::map<BuildingContentType, QString> &Files() {
    static std::map<BuildingContentType, QString> files;
    return files;
}

BuildingContent::BuildingContent(BuildingContentType type, const char *qmlFile) {
    Files()[type] = QString("qrc:/") + qmlFile;
}

QString BuildingContent::FileOf(BuildingContentType type) {
    const auto file = Files().find(type);
    return file == Files().end() ? "qrc:/Client/City/UIBuildingTable.qml" : file->second;
}

BuildingContentType UIWindowBuildingDetails::GetBuildingType(int buildingType) {
    using namespace BuildingsTypes;
    using enum BuildingContentType;
    switch (buildingType) {
    case CASTLE:
        return Castle;
    case PRISON_CAMP:
        return PrisonCamp;
    case STOREHOUSE:
    case HOUSE:
    case FARM:
    case LUMBER_CAMP:
    case IRON_MINE:
    case QUARRY:
        return Basic;
    case BARRACKS:
        return Barracks;
    case UNIVERSITY:
        return College;
    case HOSPITAL:
        return Hospital;
    case WATCHTOWER:
        return Watchtower;
    case MARKETPLACE:
        return Marketplace;
    case EMBASSY:
        return Garrison;
    case HALL_OF_WAR:
        return RallyPoint;
    default:
        return None;
    }
}

void UIWindowBuildingDetails::OnShow() {
    const Building *building = GameManager::ActiveBuilding();
    _buildingName->setText(building ? BuildingsTypes::names(building->Type) : QString());
    if (Component *content = InstantiateOrEnable()) content->setVisible(true);
    if (!building)
        UINotification::Show(ScriptLocalization::Error(), ScriptLocalization::PleaseTryAgainLater(), "_empty");
}

// Only now, so that the panel is seen until the window is gone, and does not wake up when it opens for another
// building.
void UIWindowBuildingDetails::OnAnimationOutEnd() {
    SimpleTweenScreen::OnAnimationOutEnd();
    for (const auto &[type, content] : _buildingTypes) content->setVisible(false);
}

Component *UIWindowBuildingDetails::InstantiateOrEnable() {
    const Building *building = GameManager::ActiveBuilding();
    const BuildingContentType type = GetBuildingType(building ? building->Type : BuildingsTypes::NONE);
    const auto kept = _buildingTypes.find(type);
    if (kept != _buildingTypes.end()) return kept->second;

    if (!building) return nullptr;
    const QString file = BuildingContent::FileOf(type);
    QQmlComponent component(qmlEngine(this), QUrl(file), QQmlComponent::PreferSynchronous);
    auto *content = qobject_cast<Component *>(component.beginCreate(qmlContext(this)));
    if (!content) {
        qWarning().noquote() << "Building" << file << component.errorString();
        return nullptr;
    }
    content->setVisible(false);
    content->setParent(this);
    content->setParentItem(_buildingHolder);
    component.completeCreate();
    content->setSize(_buildingHolder->size());
    connect(_buildingHolder, &QQuickItem::heightChanged, content,
            [this, content] { content->setSize(_buildingHolder->size()); });
    return _buildingTypes[type] = content;
}

#include "moc_UIWindowBuildingDetails.cpp"
