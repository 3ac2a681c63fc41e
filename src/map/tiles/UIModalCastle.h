// The panel of a player's city: its ruler, and what the viewer may do there. That depends on whether the city is the
// viewer's own, an ally's, an enemy's, or in another kingdom.
#pragma once
#include "map/MapObjects.h"
#include "map/tiles/TilePanel.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/UIComponentModalInfo.h"

class UIModalCastle : public TilePanel {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentModalInfo, _power)
    SCENE_REF(UIComponentModalInfo, _kills)
    SCENE_REF(UIComponentModalInfo, _alliance)
    SCENE_REF(QQuickItem, _titlesLayoutGroup)
    SCENE_REF(RowRepeater, _titles)
    SCENE_REF(Label, _bonus)
    SCENE_REF(Button, _openCastle)
    SCENE_REF(Button, _message)
    SCENE_REF(Button, _inviteToAlliance)
    SCENE_REF(Button, _assignTitle)
    SCENE_REF(Button, _sendResources)
    SCENE_REF(Button, _reinforce)
    SCENE_REF(Button, _scout)
    SCENE_REF(Button, _attack)
    SCENE_REF(Button, _rally)

  protected:
    void Awake() override;
    void Show(const WorldTile &tile) override;

  private:
    void SetButtons(const WorldTile &tile, const CastleCacheResource &castle);
    void OnSendResources();
    void OnMessage();

    int ownerId_ = 0;
    std::vector<std::pair<int, int>> titleIds_;
};
