// Shows the contents of a chest side by side until the player collects them. Callers show "Modal - Tavern Gifts" and
// fill it.
#pragma once
#include "items/ItemModel.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/Button.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

class UIWindowTavernGifts : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _rewardsScrollRect)
    SCENE_REF(Button, _collectButton)
    SCENE_REF(Glory, _glory)

  public:
    bool ShowTavernOnHide = true; // updates the tavern's keys and chests

    // Adds to the rewards that are still shown. Unknown items are left out.
    void SetupRewards(const std::vector<ItemModel> &rewards, bool showTavernOnHide);

  protected:
    void Awake() override;
    void OnShow() override { _glory->Present(*_rewardsScrollRect); }
    void OnHide() override;

  private:
    std::vector<ItemModel> rewards_;
};
