// A piggy bank that fills with the event's points. From 75% on the player can buy its content, which starts the next
// stage.
#pragma once
#include "events/savings/PiggyBankStage.h"
#include "ui/celebration/Glory.h"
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
    SCENE_REF(Glory, _glory) // around the bank
    SCENE_REF(ProgressBar, _coinBar)
    SCENE_REF(Label, _coinAmount)
    SCENE_REF(Label, _firstMilestone)
    SCENE_REF(Label, _secondMilestone)
    SCENE_REF(Button, _openButton)
    SCENE_REF(Label, _price)
    SCENE_REF(Button, _shakeButton) // shows a video ad
    SCENE_REF(Countdown, _shakeCooldown)
    SCENE_REF(Button, _infoButton)
    Q_PROPERTY(bool isReady MEMBER isReady_ NOTIFY readyChanged) // can be opened

  public:
    static void Open(int eventId);
    bool IsUninterrupted() const override { return true; }

  signals:
    void readyChanged();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    const GameEvent *Bank() const; // none once its content can no longer be bought
    void Set();
    void SetOpenButton(const GameEvent &event, const PiggyBankStage &stage);
    void SetShakeButton(const GameEvent &event, bool takesCoins);
    void DisplayTimer(const GameEvent &event);

    int eventId_ = 0; // 0 for whichever there is
    std::optional<int> shownStage_;
    bool isReady_ = false;
    FrameLoop::Pending nextVideo_;
};
