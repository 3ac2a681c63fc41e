// The stages of an event as a row of numbered tabs, which show whether each is locked, running or finished. Drawn by
// EventSelector.qml.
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
    Q_PROPERTY(bool hasPrizes MEMBER hasPrizes NOTIFY stageChanged) // that can be claimed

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
    // The running stage of the event, or else the first one; the event itself if it has no stages.
    static const GameEvent &DefaultStage(const GameEvent &event);
    // onSelect receives the stage that the player chooses.
    void Set(const GameEvent &event, int selectedStage, std::function<void(int stage)> onSelect);

  private:
    void Fill(const GameEvent &event);
    void Describe(int stage); // shows its name and the time until it starts or ends

    int selected_ = 0;
    std::function<void(int)> onSelect_;
};
