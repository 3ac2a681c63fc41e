// Asks which kingdom to go to if more than two are at war.
#pragma once
#include "ui/framework/BaseScreen.h"

class RowRepeater;

class UIModalEventJumpToKingdom : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(RowRepeater, _kvkKingdomsHolder)

  public:
    void Set(int eventId, bool openMiniMap);

  protected:
    void OnShow() override;

  private:
    void ShowKingdoms(); // closes after the war

    int eventId_ = 0;
    bool opensMiniMap_ = false;
};
