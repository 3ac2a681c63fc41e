// One of the 53 tiles of the city: the building on it with its level, its scaffold, or the empty plot.
#pragma once
#include "city/City.h"
#include "city/CityPicture.h"
#include "platform/Component.h"
#include "ui/controls/Label.h"

class UICityTileComponent : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(CityPicture, _buildingImage)
    SCENE_REF(CityPicture, _buildingScaffold)
    SCENE_REF(QQuickItem, _levelHolder)
    SCENE_REF(Label, _buildingLevel)
    SCENE_REF(QQuickItem, _highlightTileHolder)

  public:
    enum class TileType { Urban, Rural, Walls };
    static constexpr int Prebuilt = -1; // the priority of a tile that is never offered for a new building

    void SetTileId(int tile); // once, before anything is shown

    int TileId() const { return _tileId; }
    TileType CityTileType() const;
    bool IsUrbanTile() const { return CityTileType() != TileType::Rural; }
    int CityTilePriority() const; // among empty tiles the lowest is offered first
    bool TileIsEmpty() const { return !_activeBuilding; }
    const std::optional<Building> &ActiveBuilding() const { return _activeBuilding; }

    // Shows what the game state says of this tile. True when that has changed.
    bool Refresh();

    void HighlightCityTile(bool scaleBuilding); // for five seconds

    void Press() { StartRoutine(IPress()); } // gives way under the finger

    bool IsHitBy(QPointF point) const; // in the city's picture
    void SetInSight(const QRectF &sight);

  private:
    Routine<> IPress();
    Routine<> IHighlight(bool scaleBuilding);

    int _tileId = -1;
    std::optional<Building> _activeBuilding;
    bool _shown = false, _isBuilding = false;
};
