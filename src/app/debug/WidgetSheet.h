// A window with every widget that C++ fills, for developing them. It opens by the name "Widgets".
#pragma once
#include "alliances/UIComponentUserDisplay.h"
#include "bonuses/UIBonusListing.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/AmountControl.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/Rows.h"
#include "ui/widgets/TabsControl.h"

class WidgetSheet : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(TabsControl, _tabs)
    SCENE_REF(RowRepeater, _values)
    SCENE_REF(RowRepeater, _bonuses)
    SCENE_REF(UIBonusListing, _comparison)
    SCENE_REF(UIComponentListHeader, _header)
    SCENE_REF(AmountControl, _amount)
    SCENE_REF(Countdown, _countdown)
    SCENE_REF(ScrollList, _players)
    SCENE_REF(ScrollGrid, _items)
    SCENE_REF(RowRepeater, _notices)
    SCENE_REF(RowRepeater, _commanders)
    SCENE_REF(RowRepeater, _members)
    SCENE_REF(RowRepeater, _troops)

  protected:
    void Awake() override;

  private:
    void FillValues();
    void FillNotices();
    void FillPeople();
    void FillPlayers();
    Routine<> ILoadEarlier();

    int earlier_ = 0; // number of players added by pulling the list

    std::vector<UserDisplayData> members_;
};
