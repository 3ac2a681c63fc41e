// The window of the building on a tile: its picture and level, and below them the panel where the player uses it
// (BuildingContent.h).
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
    // The building on a tile, at level 0 while its first level is under construction; none on an empty tile.
    static std::optional<Building> BuildingOn(int tile);
    static std::optional<Building> BuildingAround(const QQuickItem &part); // the one whose window contains part

    void SetTile(int tile) { tile_ = tile; }
    Component *Content() { return panels_.Get(*_buildingHolder, PanelFile()); } // the panel of its building

  protected:
    void OnShow() override;
    void OnClosed() override { panels_.Hide(); } // not in OnHide: the panel stays visible while the window closes

  private:
    QString PanelFile() const; // empty without a building

    int tile_ = -1;
    Panels panels_;
};
