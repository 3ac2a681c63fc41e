// The score of the battle: both alliances side by side, who is ahead, and the remaining time. Drawn by ScoreBoard.qml,
// over the map of the battlefield and in the event's details.
#pragma once
#include "ava/AvAGameEvent.h"
#include "platform/Component.h"
#include "ui/celebration/RunningNumber.h"
#include "ui/controls/Button.h"
#include "ui/controls/ProgressBar.h"
#include "ui/widgets/Countdown.h"

// One of the alliances. Drawn by ScoreBoardSide.qml.
class UIComponentAvAParticipant : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _name)
    SCENE_REF(Label, _points)
    SCENE_REF(Label, _pointsPerMinute)
    SCENE_REF(Button, _membersButton)
    SCENE_REF(Button, _teleportsButton)

  public:
    void Set(const AvAParticipant &alliance, bool isFighting);

  protected:
    void Awake() override;

  private:
    RunningNumber points_;
};

class UIComponentAvAStatus : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentAvAParticipant, _userSide)
    SCENE_REF(UIComponentAvAParticipant, _opponentSide)
    SCENE_REF(ProgressBar, _slider)
    SCENE_REF(Countdown, _endsInText)
    Q_PROPERTY(bool showsWinner MEMBER showsWinner_) // shows the outcome once the battle is over

  public:
    int battleId = 0; // of the event; the current battle if it is 0 or gone
    void Refresh();

  protected:
    void OnEnable() override;

  private:
    void StartTimer(const AvAGameEvent &battle);
    bool showsWinner_ = false;
};

QString OutcomeOf(const AvAGameEvent &battle);        // for the player's alliance; empty until it is known
QString WhyNotFightingIn(const AvAGameEvent &battle); // why the player's alliance has no part in this stage
// "Battle ends in 12:34", for the current stage and a label that reads markup.
void CountToEndOf(const AvAGameEvent &battle, Countdown &label, std::function<void()> atEnd);
