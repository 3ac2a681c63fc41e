#include "map/scene/TouchHandler.h"
#include "core/device/SoundManager.h"
#include "map/MapDoors.h"
#include "marches/MarchDoors.h"
#include "state/GameTutorial.h"

void TouchHandler::OnEnable() {
    WhileActive(GameTutorial::IsActive.Subscribe([this](bool leads) { isFixed = leads; }));
}

qreal TouchHandler::ClampZoom(qreal zoom) const {
    return std::clamp(zoom, KingdomGridHandler::farthest, KingdomGridHandler::closest);
}

void TouchHandler::OnTap(QPointF point) {
    if (const auto march = _grid->_scenery->MarchAt(ToWorld(point))) {
        SoundManager::PlayTapSound();
        MarchDoors::OpenMarch(march);
    } else if (const auto tile = _grid->TileAt(point)) {
        SoundManager::PlayTapSound();
        _grid->HighlightTile(tile->Coordinates, 1);
        MapDoors::OpenTile(*tile);
    }
}

void TouchHandler::geometryChange(const QRectF &now, const QRectF &before) {
    PanAndZoom::geometryChange(now, before);
    if (_grid && _grid->parentItem()) _grid->CenterGridPosition(_grid->currentGridRefferencePoint);
}

#include "moc_TouchHandler.cpp"
