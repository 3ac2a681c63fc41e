// The panel of a tile to gather from: a resource field, a monument, a wagon of the battlefield, or an alliance's
// resource centre. Shows what is left, who is there and the progress of the player's own gatherers.
#pragma once
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "map/MapDefinitions.h"
#include "map/MapObjects.h"
#include "map/tiles/TilePanel.h"
#include "map/tiles/TileRewards.h"
#include "ui/controls/ProgressBar.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/UIComponentModalInfo.h"

class UIModalGather : public TilePanel {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _description)
    SCENE_REF(UIComponentModalInfo, _quantity)
    SCENE_REF(UIComponentModalInfo, _owner)
    SCENE_REF(UIComponentModalInfo, _totalLoad)
    SCENE_REF(UIComponentModalInfo, _eventPointsStatus)
    SCENE_REF(UILoadingNote, _note) // shown if the monument's status can't be loaded
    SCENE_REF(UIComponentModalInfo, _resourceCenterGatherers)
    SCENE_REF(UIComponentDynamicValuesRow, _bonus)
    SCENE_REF(Countdown, _expireTimer)
    SCENE_REF(ProgressBar, _slider)
    SCENE_REF(ProgressBar, _goldSlider)
    SCENE_REF(QQuickItem, _items)
    SCENE_REF(RowRepeater, _itemCells)
    SCENE_REF(QQuickItem, _injuredTroopsWarning)
    SCENE_REF(Button, _attack)
    SCENE_REF(Button, _scout)
    SCENE_REF(Button, _occupy)
    SCENE_REF(Button, _recall)
    SCENE_REF(Button, _info)
    SCENE_REF(Button, _enter)

  protected:
    void Awake() override;
    void OnDisable() override {
        timer_.Stop();
        shown_.reset();
    }
    void Show(const WorldTile &tile) override;

  private:
    enum class ViewType { Resource, Monument, AvA, ResourceCenter };

    void SetTexts(const WorldTile &tile);
    void SetButtons(const WorldTile &tile);
    void SetQuantity(std::int64_t amount);
    void AskMonument(std::uint64_t id);
    void UpdateTimer();
    void OccupyTile();

    MapRecord shown_; // the tile's record, which a change on the map replaces
    ViewType _viewType = ViewType::Resource;
    const TileBonus *_monumentConfig = nullptr; // null for other tiles
    std::int64_t expireAt_ = 0;
    TileRewards rewards_;
    FrameLoop::Ticker timer_;
};
