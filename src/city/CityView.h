// The player's city: a picture larger than the screen, to be dragged and pinched, with the buildings on their tiles.
#pragma once
#include "city/CityScenery.h"
#include "city/UICityTileComponent.h"
#include "core/Singleton.h"
#include "ui/framework/PanAndZoom.h"
#include <QQmlComponent>

class CityView : public PanAndZoom, public Qorn::Singleton<CityView> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _ground) // what is dragged, with everything on it
    SCENE_REF(QQmlComponent, _tile)
    SCENE_REF(CityScenery, _traffic)
    SCENE_REF(CityScenery, _smoke)
    SCENE_REF(QQuickItem, _plates) // what no nearer building may hide: levels and badges

  public:
    std::array<UICityTileComponent *, 53> CityTiles{};

    // The player has tapped a tile, which is the active one from now on.
    Event<UICityTileComponent &> onTileClick;

    UICityTileComponent *GetCityTileScript(int tileNo) const { return CityTiles.at(static_cast<std::size_t>(tileNo)); }
    std::optional<int> GetBuildingTileId(int buildingType) const; // the highest of its type
    int GetEmptyTileNo(int buildingType) const;                   // -1 when its area is full
    void CenterOnTile(int tileNo);

    qreal Zoom() const override { return _ground->scale(); }
    QPointF Corner() const override { return _ground->position(); }
    UICityTileComponent *TileAt(QPointF point) const; // of the view; none between the tiles

  protected:
    void Awake() override;
    void OnEnable() override;
    void geometryChange(const QRectF &now, const QRectF &before) override;
    void Place(QPointF corner, qreal zoom) override;
    qreal Within(qreal zoom) const override;
    void OnTap(QPointF point) override;

  private:
    void Refresh();
    Routine<> ILoadAhead();

    std::vector<CityPicture *> _land;
    std::vector<UICityTileComponent *> _nearestFirst;
    FrameLoop::Pending _refresh;
};
