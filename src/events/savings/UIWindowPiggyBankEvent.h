// A bank that fills with every point of its event. From three quarters on the player can buy it open, and the next one
// begins.
#pragma once
#include "events/savings/PiggyBankStage.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ProgressBar.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/Countdown.h"

class UIWindowPiggyBankEvent : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    SCENE_REF(Countdown, _timer)
    SCENE_REF(Image, _background)
    SCENE_REF(Image, _bank)
    SCENE_REF(ProgressBar, _coinBar)
    SCENE_REF(Label, _coinAmount)
    SCENE_REF(Label, _firstMilestone)
    SCENE_REF(Label, _secondMilestone)
    SCENE_REF(Button, _openButton)
    SCENE_REF(Label, _price)
    SCENE_REF(Button, _shakeButton) // for a video
    SCENE_REF(Countdown, _shakeCooldown)
    SCENE_REF(Button, _infoButton)
    Q_PROPERTY(bool isReady MEMBER isReady_ NOTIFY readyChanged) // to be opened

  public:
    bool IsUninterrupted() const override { return true; }

  signals:
    void readyChanged();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Set();
    void SetOpenButton(const GameEvent &event, const PiggyBankStage &stage);
    void SetShakeButton(const GameEvent &event, bool isOver);
    void DisplayTimer(const GameEvent &event);

    bool isReady_ = false;
};
