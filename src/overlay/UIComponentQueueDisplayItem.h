// A row of the list of running jobs: a countdown with the button that currently helps most, or an idle queue with a
// button that starts new work.
#pragma once
#include "platform/Component.h"
#include "state/QueueTimer.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"

class UIComponentQueueDisplayItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _description)
    SCENE_REF(Label, _timerLabel)
    SCENE_REF(Button, _actionButton)
    SCENE_REF(Image, _icon)
    SCENE_REF(ProgressBar, _progressBar)
    SCENE_REF(QQuickItem, _videoAdIndicator)

  public:
    enum class State {
        None = -1,
        ViewDetails,
        SpeedUpAvailable,
        FreeSpeedUpAvailable,
        HelpAvailable,
        VideoAdAvailable,    // shortens the job
        FreeVideoAdAvailable // finishes the job
    };
    enum class Idle { None, Train, FirstBuilder, SecondBuilder, Research };

    void SetupTimer(std::shared_ptr<QueueTimer> timer);
    void SetupDummyTimer(Idle queue);
    bool OnUpdateTimer(); // returns true if the row's state has changed

    bool IsDummyTimer() const { return idle != Idle::None; }
    bool HasArrived() const; // true for an army that will turn back or begin to gather, once the servers tell
    bool IsOver() const { return !IsDummyTimer() && timer->TimeLeft() < (HasArrived() ? -1 : 1); }
    int QueueIndex() const; // the rows' order, lowest first

    std::shared_ptr<QueueTimer> timer; // null in an idle row
    Idle idle = Idle::None;

  protected:
    void Awake() override;

  private:
    State CurrentState() const;
    void OnChangeState(State state);
    void OnClick();
    void BeginWork();  // for an idle queue
    void AdvanceJob(); // for a running job: speeds it up, asks for help or shows it
    void LogActionButton(const char *buttonType, std::optional<bool> hasBuilding = {}) const;

    State state_ = State::None;
};
