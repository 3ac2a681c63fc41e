// The screen of a mini wonder or a battlefield building: its holder, its benefits, and the buttons to fight for it.
#pragma once
#include "ava/Battlefield.h"
#include "map/MapObjects.h"
#include "map/TileScreen.h"
#include "map/tiles/TilePanel.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Countdown.h"

class UIModalMiniWonder : public TileScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UITileHead, _head)
    SCENE_REF(Label, _wonderOwner)
    SCENE_REF(Countdown, _wonderStatusTimer)
    SCENE_REF(RowRepeater, _layoutGroup)
    SCENE_REF(Button, _infoButton)
    SCENE_REF(Button, _scoutButton)
    SCENE_REF(Button, _attackButton)
    SCENE_REF(Button, _rallyButton)
    SCENE_REF(Button, _reinforceButton)

  public:
    // Event points without the decimal point: 0.5 becomes 5, 1.25 becomes 125.
    static std::int64_t WholePoints(float points);

  protected:
    void Awake() override;
    void OnShow() override;
    void OnTileChanged() override { Set(); }

  private:
    struct Benefit {
        QString name, value;
        int bonusType = 0; // if set, shown with its name and icon
        float bonus = 0;
    };
    void Set();
    void SetStatus(const WonderCacheResource &wonder);
    void SetBenefits(const WorldTile &tile, const WonderCacheResource &wonder);
    void SetAvABonuses(GridPosition place, AvABuildingType type);

    std::vector<Benefit> benefits_;
};
