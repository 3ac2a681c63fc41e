// The player's city: a picture larger than the screen, to be dragged and pinched, with the buildings on their tiles.
#pragma once
#include "city/CityScenery.h"
#include "city/UICityTileComponent.h"
#include "core/Singleton.h"
#include <QQmlComponent>

class CityView : public Component, public Qorn::Singleton<CityView> {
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

    qreal Zoom() const { return _ground->scale(); }
    QPointF ToCity(QPointF point) const { return (point - _ground->position()) / Zoom(); }
    UICityTileComponent *TileAt(QPointF point) const; // of the view; none between the tiles

  protected:
    void Awake() override;
    void OnEnable() override;
    void geometryChange(const QRectF &now, const QRectF &before) override;
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void mouseUngrabEvent() override { _fingers = 0; }
    void touchEvent(QTouchEvent *event) override;
    void touchUngrabEvent() override { _fingers = 0; }
    void wheelEvent(QWheelEvent *event) override;

  private:
    void Refresh();
    void Place(QPointF corner, qreal zoom); // as near to it as the picture's edges allow
    void ZoomAbout(QPointF point, qreal factor);
    void Hold(int fingers, QPointF middle, qreal spread);
    void Release();
    Routine<> IGlide();
    Routine<> ILoadAhead();

    std::vector<CityPicture *> _land;
    std::vector<UICityTileComponent *> _nearestFirst;
    FrameLoop::Pending _refresh;

    int _fingers = 0;
    QPointF _middle, _pressed, _speed; // of the fingers, in units a second
    qreal _spread = 0;
    double _movedAt = 0;
    bool _isTap = false;
    unsigned _touches = 0; // ends the gliding of the one before
};
