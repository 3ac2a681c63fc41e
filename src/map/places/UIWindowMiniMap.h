// The overview map of a kingdom: its wonders, their holders, and the player's city.
#pragma once
#include "map/Minimap.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UILoadingNote.h"

// One wonder. Drawn by MiniMapWonder.qml.
class UIMiniMapWonderListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _name)
    SCENE_REF(Label, _description)
    SCENE_REF(Button, _button)
    SCENE_REF(Image, _icon)

  public:
    void Set(const MiniMapBuilding &wonder, int displayKingdomId);
};

class UIWindowMiniMap : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _map)
    SCENE_REF(RowRepeater, _wonders)
    SCENE_REF(Button, _myLocationPin)
    SCENE_REF(Label, _title)
    SCENE_REF(UILoadingNote, _note)

  public:
    void SetKingdomId(int displayKingdomId); // call before it is shown

  protected:
    void Awake() override;
    void OnShow() override;
    void OnEnable() override;

  private:
    void Refresh(); // once it has loaded
    void SetWonders();
    QPointF PlaceOf(DisplayPosition position) const; // on the picture

    int _displayKingdomID = 0;
    double reach_ = 1; // rows of the kingdom from the middle to the edge of the map
};
