// The window of one building, that on the active tile: its picture and level, and below them the panel where the player
// uses it. Each kind of building has a panel of its own, which one line makes known:
//
//     static const BuildingContent content(BuildingContentType::Castle, "Client/City/UIWindowCastle.qml");
//
// ui/framework/Panels.h tells the rest. To bring a panel into a certain state, open the window so:
//
//     ScreenManager::Instance()->OpenScreen<UIWindowBuildingDetails>("Building Details", [](auto &details) {
//         if (auto *castle = details.template Content<UIWindowCastle>()) castle->ViewSkins();
//     });
#pragma once
#include "city/buildings/UIBuildingsStatusHelper.h"
#include "ui/framework/BaseScreen.h"
#include "ui/framework/Panels.h"

enum class BuildingContentType {
    None = -1,
    Basic,
    Barracks,
    Hospital,
    Garrison,
    PrisonCamp,
    College,
    RallyPoint,
    Watchtower,
    Marketplace,
    Castle,
    GoldMine
};

using BuildingContent = Panel<BuildingContentType>; // what its levels give, for a building that has none

class UIWindowBuildingDetails : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _buildingName)
    SCENE_REF(UIBuildingsStatusHelper, _buildingsStatusHelper)
    SCENE_REF(QQuickItem, _buildingHolder)

  public:
    static BuildingContentType GetBuildingType(int buildingType);

    // The panel of the building on the active tile; none when that is of another class.
    template<class T> T *Content() { return dynamic_cast<T *>(_panels.Get(*_buildingHolder, PanelFile())); }

  protected:
    void OnShow() override;
    void OnAnimationOutEnd() override;

  private:
    QString PanelFile() const; // of the building on the active tile; empty without one

    Panels _panels;
};
