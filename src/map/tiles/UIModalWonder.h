// The panel of a kingdom's main wonder: its king, its status, and the buttons to fight for it.
#pragma once
#include "map/MapObjects.h"
#include "map/tiles/TilePanel.h"
#include "ui/widgets/Countdown.h"

class UIModalWonder : public TilePanel {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _owner)
    SCENE_REF(Countdown, _status)
    SCENE_REF(Button, _open)
    SCENE_REF(Button, _scout)
    SCENE_REF(Button, _rally)
    SCENE_REF(Button, _attack)
    SCENE_REF(Button, _reinforce)
    SCENE_REF(Button, _infoButton)

  protected:
    void Awake() override;
    void OnEnable() override;
    void Show(const WorldTile &tile) override;

  private:
    void HideActions();
};

// Shared by the windows of main wonders and mini wonders.
namespace WonderActions {

void ShowActions(Button &scout, Button &rally, Button &attack, Button &reinforce, const WorldTile &tile);

} // namespace WonderActions
