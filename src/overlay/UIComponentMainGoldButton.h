// The button of the store, which shows the player's gold. A badge announces news, and the coin wiggles or flashes
// during special offers.
#pragma once
#include "ui/celebration/RunningNumber.h"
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
    RunningNumber gold_;
};
