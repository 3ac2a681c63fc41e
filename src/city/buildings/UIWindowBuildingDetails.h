// The window of one building, that on the active tile: its picture and level, and below them the panel where the player
// uses it (BuildingContent.h).
#pragma once
#include "city/buildings/BuildingContent.h"
#include "city/buildings/UIBuildingsStatusHelper.h"
#include "ui/framework/BaseScreen.h"
#include "ui/framework/Panels.h"

class UIWindowBuildingDetails : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _buildingName)
    SCENE_REF(UIBuildingsStatusHelper, _buildingsStatusHelper)
    SCENE_REF(QQuickItem, _buildingHolder)

  public:
    Component *Content() { return _panels.Get(*_buildingHolder, PanelFile()); } // of the building on the active tile

  protected:
    void OnShow() override;
    void OnClosed() override { _panels.Hide(); } // not before, so that the panel is seen until the window is gone

  private:
    QString PanelFile() const; // of the building on the active tile; empty without one

    Panels _panels;
};
