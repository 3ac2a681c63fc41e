// "Window - Alliance Store": items for alliance points, which members get for help, donations and quests, and in gifts.
//
//     UIWindowAllianceStore::Open(item); // with that item selected
#pragma once
#include "items/bag/UIInventoryBottomMenu.h"
#include "ui/framework/BaseScreen.h"

class UIWindowAllianceStore : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _alliancePoints)
    SCENE_REF(ScrollGrid, _scroller)
    SCENE_REF(Label, _emptyState)
    SCENE_REF(UIInventoryBottomMenu, _bottomMenu)

  public:
    static void Open(const std::optional<Item> &item = {});

    void ForceSelectItemId(int itemId); // also scrolls to it
    const std::vector<Item> &Items() const { return _data; }

  protected:
    void OnEnable() override;
    void OnClosed() override { OnSelectItem(0); }

  private:
    void LoadData();
    void RefreshAlliancePoints();
    void OnSelectItem(int itemId); // 0: none

    std::vector<Item> _data;
    int _selectedItem = 0;
};
