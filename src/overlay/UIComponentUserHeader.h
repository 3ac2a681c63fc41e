// The player's header: the portrait with the hero's stamina, power and VIP level.
#pragma once
#include "ui/celebration/RunningNumber.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ProgressBar.h"
#include "ui/widgets/UIComponentRedDot.h"

class UIComponentUserHeader : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _shineEffect) // a light that sweeps over the VIP button while VIP is active
    SCENE_REF(Button, _powerButton)
    SCENE_REF(Button, _vipButton)
    SCENE_REF(Button, _avatarButton)
    SCENE_REF(UIComponentRedDot, _redDot)       // the VIP screen has something to collect
    SCENE_REF(UIComponentRedDot, _notification) // a social link offers gold, or the account is not secured
    SCENE_REF(Image, _vipIcon)
    SCENE_REF(Label, _powerText)
    SCENE_REF(Label, _vipText)
    SCENE_REF(Image, _avatarImage)
    SCENE_REF(ProgressBar, _staminaProgressBar)

  public:
    void UpdatePower();
    void UpdateAvatar();
    void UpdateVIPStatus();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void UpdateStamina();
    void HandleAccountNotification();
    Routine<> StartHeroAnimation();
    Routine<> IShine();
    routine::Owner wobble_, shine_;
    RunningNumber power_;
};
