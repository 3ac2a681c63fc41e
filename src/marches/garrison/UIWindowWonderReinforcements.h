// "Wonder Reinforcements": who defends a wonder, and with how many troops.
#pragma once
#include "commanders/CommanderPopupButton.h"
#include "map/TileScreen.h"
#include "marches/garrison/UIReinforcementsStatusHelper.h"
#include "ui/notices/UILoadingNote.h"

class UIWindowWonderReinforcements : public TileScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _reinforceCapacity)
    SCENE_REF(QQuickItem, _defender)
    SCENE_REF(CommanderPopupButton, _commanderPopupButton)
    SCENE_REF(Label, _defenderPlayerName)
    SCENE_REF(Label, _defenderCommanderName)
    SCENE_REF(UIReinforcementsStatusHelper, _reinforcementsStatusHelper)
    SCENE_REF(UILoadingNote, _note)

  protected:
    void OnShow() override;
    void OnTileChanged() override;

  private:
    void LoadView();
    void ShowDefender();
    Garrison garrison_;
};
