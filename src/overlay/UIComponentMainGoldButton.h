// The player's gold, on the button of the store. Tells of news there, and stirs while something special is sold.
#pragma once
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/widgets/UIComponentRedDot.h"

class UIComponentMainGoldButton : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _button)
    SCENE_REF(Label, _amount)
    SCENE_REF(Image, _goldCoin)
    SCENE_REF(UIComponentRedDot, _redDot)

  public:
    void CheckForNotifications();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void CheckForGoldPromo();
    Routine<> IAnimate();

    bool _playButtonWiggleAnimation = false, _playSpecialPackAnimation = false;
    routine::Owner _animation;
};
