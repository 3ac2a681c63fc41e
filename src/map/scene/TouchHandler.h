// Touch input on the kingdom map: dragging, pinching, and taps that open an army or a tile.
#pragma once
#include "map/scene/KingdomGridHandler.h"
#include "ui/framework/PanAndZoom.h"

class TouchHandler : public PanAndZoom {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(KingdomGridHandler, _grid)

  public:
    qreal Zoom() const override { return _grid->scale(); }
    QPointF Corner() const override { return _grid->position(); }

  protected:
    void OnEnable() override;
    void Place(QPointF corner, qreal zoom) override { _grid->Place(corner, zoom); }
    qreal ClampZoom(qreal zoom) const override;
    void OnTap(QPointF point) override;
    void geometryChange(const QRectF &now, const QRectF &before) override;
};
