// North or South: it decides how the player's city, adviser, portraits and flag look. The first choice is free and the
// first thing that a new player does; later on it takes an item.
#pragma once
#include "items/UIItemAction.h"
#include "state/PlayerSide.h"
#include "ui/controls/Image.h"
#include "ui/framework/BaseScreen.h"

// The first choice: both sides as cards. It is made even before the game has loaded.
class UISideCards : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, northSideButton)
    SCENE_REF(Button, southSideButton)

  public:
    std::function<void(PlayerSide)> OnTap, OnChosen; // the latter once the servers know of it
    void PointOut();                                 // where to tap

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    bool isChosen_ = false;
    routine::Owner north_, south_; // their wiggles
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
