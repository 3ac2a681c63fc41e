// The panel of a monster or a monster fort: its possible rewards, and the button to attack it.
#pragma once
#include "events/GameEvent.h"
#include "map/MapObjects.h"
#include "map/tiles/TilePanel.h"
#include "map/tiles/TileRewards.h"
#include "ui/widgets/Countdown.h"

class UIModalMonster : public TilePanel {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _description)
    SCENE_REF(QQuickItem, _lootHeader) // only for forts: the description of a monster introduces its loot
    SCENE_REF(Label, _infoLabel)
    SCENE_REF(Countdown, _expireIn)
    SCENE_REF(Button, _actionButton)
    SCENE_REF(Button, _infoButton)
    SCENE_REF(RowRepeater, _rewards)

  protected:
    void Show(const WorldTile &tile) override;

  private:
    using LootOrigin = GameEventComponent::LootOrigin;
    void ShowMonster(const MonsterCacheResource &monster, bool isHere);
    void ShowFort(const MonsterFortCacheResource &fort, bool isHere, bool isSuper);
    void AddPiggyBankCoin();
    void AddEventPossiblePrizes(LootOrigin origin);

    TileRewards rewards_;
};
