// "Window - AvA MiniMap": the whole battlefield, with the buildings, their owners and points, the allies and the
// player. A tap on a marker leads there.
#pragma once
#include "ava/UIAvANotification.h"
#include "map/Minimap.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/controls/Toggle.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/widgets/Countdown.h"

// A building or an ally. Drawn by MiniMapMarker.qml.
class UIMiniMapBuilding : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _building)
    SCENE_REF(QQuickItem, _allianceMember)
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _name)
    SCENE_REF(Label, _points)
    SCENE_REF(Countdown, _occupation) // time until it is captured
    SCENE_REF(ProgressBar, _captured)
    SCENE_REF(Button, _button)
    Q_PROPERTY(Owner owner MEMBER owner_ NOTIFY ownerChanged)
    Q_PROPERTY(bool isMain MEMBER isMain_ NOTIFY ownerChanged) // the town hall, which is worth most
    Q_PROPERTY(bool isWagon MEMBER isWagon_ NOTIFY ownerChanged)

  public:
    enum Owner { Nobody, Own, Enemy };
    Q_ENUM(Owner)

    void Set(const MiniMapBuilding &building, int kingdomId);

  signals:
    void ownerChanged();

  private:
    Owner owner_ = Nobody;
    bool isMain_ = false, isWagon_ = false;
};

class UIWindowAvAMiniMap : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(QQuickItem, _mapZone)
    SCENE_REF(RowRepeater, _markers)
    SCENE_REF(QQuickItem, _playerMarker)
    SCENE_REF(UILoadingNote, _note)
    SCENE_REF(Toggle, _namesButton)
    SCENE_REF(Toggle, _pointsButton)
    SCENE_REF(Toggle, _statusButton)

  public:
    void Set(int kingdomId) { kingdomId_ = kingdomId; } // call before it is shown

  protected:
    void Awake() override;
    void OnShow() override;
    void OnClosed() override { UIAvANotification::SetInFront(false); }

  private:
    void Load();
    void PlaceMarkers();
    void PlacePlayer();
    QPointF PlaceOf(DisplayPosition position) const; // on the picture

    int kingdomId_ = 0;
};

// What the markers show; reset when the window is created.
namespace MiniMapSettings {
extern bool PointsVisible, NamesVisible, StatusVisible;
}
