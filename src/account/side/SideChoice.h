// Choice of the player's side, North or South, which sets the look of the city, adviser, portraits and flag. New
// players start with it, for free; a later change takes an item.
#pragma once
#include "items/UIItemAction.h"
#include "state/PlayerSide.h"
#include "ui/controls/Image.h"
#include "ui/framework/BaseScreen.h"

// The first choice, between two cards. It can be made before the game has loaded.
class UISideCards : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, northSideButton)
    SCENE_REF(Button, southSideButton)

  public:
    std::function<void(PlayerSide)> OnTap, OnChosen; // OnChosen once the servers have confirmed it
    void PointOut();                                 // wiggles the buttons as a hint

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    bool isChosen_ = false;
    routine::Owner north_, south_; // the buttons' wiggle animations
};

// "Choose Player Side Fullscreen - Modal"
class UIModalChoosePlayerSideFullscreen : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UISideCards, sides)
    SCENE_REF(Button, outsideButton)

  protected:
    void Awake() override;
    void OnShow() override;
    void OnHide() override;
};

// "Choose Player Side - Modal"
class UIModalChoosePlayerSide : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, title)
    SCENE_REF(Image, sideImage)
    SCENE_REF(UIItemAction, changeSideItem)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void SetSide();
};

namespace GameManager {
void ShowPlayerSideSelector(); // for the first choice
}
