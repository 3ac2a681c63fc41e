// The label of a tile on the kingdom map: its name and level, and an icon for who gathers there. Cities bear it on
// their walls, so that players see whose it is where many stand side by side. Laid out by KingdomPlaque.qml.
#pragma once
#include "map/KingdomTile.h"
#include "platform/Component.h"
#include "platform/FrameLoop.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

class KingdomPlate : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _nameHolder)
    SCENE_REF(Label, _name)
    SCENE_REF(QQuickItem, _levelHolder)
    SCENE_REF(Label, _level)
    SCENE_REF(Image, _country)
    SCENE_REF(Image, _gatherer)
    SCENE_REF(Image, _title)

  public:
    void Set(const WorldTile &tile);
    bool IsAt(QPointF place, const QQuickItem &view) const; // whether it shows a name, level, flag or title there

  protected:
    void OnDisable() override { titles_.Stop(); } // the plate is kept for reuse

  private:
    FrameLoop::Ticker titles_; // shows a player's titles in turn
};
