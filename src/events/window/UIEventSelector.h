// The stages of an event that is played in stages, as a row of numbered tabs: what is locked, what runs, what is done.
// Drawn by EventSelector.qml.
#pragma once
#include "events/GameEvent.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Countdown.h"

class UIEventSelectorListing : public Button {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString number MEMBER number NOTIFY stageChanged)
    Q_PROPERTY(bool isSelected MEMBER isSelected NOTIFY stageChanged)
    Q_PROPERTY(bool isLocked MEMBER isLocked NOTIFY stageChanged)
    Q_PROPERTY(bool isDone MEMBER isDone NOTIFY stageChanged)
    Q_PROPERTY(bool hasPrizes MEMBER hasPrizes NOTIFY stageChanged) // to be claimed

  public:
    using Button::Button;
    QString number;
    bool isSelected = false, isLocked = false, isDone = false, hasPrizes = false;

  signals:
    void stageChanged();
};

class UIEventSelector : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _selectorHolder)
    SCENE_REF(Label, _stageName)
    SCENE_REF(Countdown, _stageTime)
    SCENE_REF(Button, _infoButton)

  public:
    // Of the event's stages, by their start: the one that runs, or else the first; none without any.
    static const GameEvent *DefaultStage(int eventId);
    // The action is told the stage that the player chooses.
    void Set(const GameEvent &event, int selectedStage, std::function<void(int stage)> onSelect);

  private:
    void Fill();
    void Describe(int stage); // its name, and how long until it begins or ends

    int eventId_ = 0, selected_ = 0;
    std::function<void(int)> onSelect_;
};
