// Where to, when more than two kingdoms are at war?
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
