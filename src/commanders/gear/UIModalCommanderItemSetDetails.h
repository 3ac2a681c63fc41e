// "Commander Item Set Details": the pieces of one set, and what so many of them worn together give.
#pragma once
#include "commanders/gear/UICommanderItemAvatar.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

class UIModalCommanderItemSetDetails : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(RowRepeater, _equipmentsGroup)
    SCENE_REF(RowRepeater, _bonusesGroup)

  public:
    static void Open(int setId, std::uint32_t commanderId, int presetSlot); // slot 0: what the commander wears

  protected:
    void OnEnable() override;

  private:
    void Refresh();

    int _setId = 0, presetSlot_ = 0;
    std::uint32_t commanderId_ = 0;
};
