// A bank that fills with every point of its event. From three quarters on the player can buy it open, and the next one
// begins.
#pragma once
#include "events/GameEvent.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ProgressBar.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/Countdown.h"

struct PiggyBankStage {
    int Stage = 0, Stages = 0;
    std::int64_t Points = 0, FirstMilestone = 0, SecondMilestone = 0;
    QString PackId;               // that opens it
    bool IsFinishedEarly = false; // the player has opened them all

    explicit PiggyBankStage(const GameEventComponent &details);
    bool IsFull() const { return Points >= SecondMilestone; }
    bool CanBeOpened() const { return !IsFinishedEarly && Points >= FirstMilestone; }
};

class UIWindowPiggyBankEvent : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    SCENE_REF(Countdown, _timer)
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
