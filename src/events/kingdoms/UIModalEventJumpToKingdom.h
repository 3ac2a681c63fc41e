// Asks which kingdom to go to if more than two are at war.
#pragma once
#include "events/GameEvent.h"
#include "ui/framework/BaseScreen.h"

class RowRepeater;

class UIModalEventJumpToKingdom : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(RowRepeater, _kvkKingdomsHolder)

  public:
    void Set(const GameEvent &event, bool openMiniMap);
};
