// The five buttons of the bottom menu, each with a badge that counts what there is to see or do.
#pragma once
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/widgets/UIComponentRedDot.h"

class UIComponentBottomMenu : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _menuButton1) // missions
    SCENE_REF(Button, _menuButton2) // commanders
    SCENE_REF(Button, _menuButton3) // items
    SCENE_REF(Button, _menuButton4) // mail
    SCENE_REF(Button, _menuButton5) // alliance
    SCENE_REF(UIComponentRedDot, _menuButton1Notification)
    SCENE_REF(UIComponentRedDot, _menuButton2Notification)
    SCENE_REF(UIComponentRedDot, _menuButton3Notification)
    SCENE_REF(UIComponentRedDot, _menuButton4Notification)
    SCENE_REF(UIComponentRedDot, _menuButton5Notification)
    SCENE_REF(Image, _decoration) // in the colours of the player's side

  public:
    void OnUpdateCommanders();
    void OnUpdateItems();
    void OnUpdateUnreadThreads();
    void UpdateVisual(); // updates the alliance's badge

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void UpdateDecoration();
};
