// One event of "Events": how far the player and the alliance have come, what the event has of its own, and the prizes
// on the way. Drawn by EventDetails.qml.
#pragma once
#include "events/EventContent.h"
#include "events/window/UIEventListing.h"
#include "events/window/UIEventRequirementListing.h"
#include "events/window/UIEventSelector.h"
#include "events/window/UIUnlockEvent.h"

// Somebody's points and place. Drawn by EventStanding.qml.
class UIEventStanding : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _name)
    SCENE_REF(Label, _points)
    SCENE_REF(Label, _rank)
};

// What stands above the prizes and scrolls with them. Drawn by EventOverview.qml.
class UIEventOverview : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIEventSelector, _eventSelector)
    SCENE_REF(QQuickItem, _eventDetailsHolder)
    SCENE_REF(RowRepeater, _standings)
    SCENE_REF(Button, _howToGetPoints)
    SCENE_REF(QQuickItem, _scopeHolder)
    SCENE_REF(QQuickItem, _kindHolder)
    SCENE_REF(QQuickItem, _kindPlace) // in it, unless the panel takes all the room
    SCENE_REF(UIUnlockEvent, _uiUnlockEvent)
    SCENE_REF(QQuickItem, _specialEventHolder)
    SCENE_REF(Label, _specialEventLayout)
    SCENE_REF(Button, _specialEventButton)
};

class UIEventDetails : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIEventListing, _eventDetailsListing)
    SCENE_REF(ScrollList, _scrollRect)
    SCENE_REF(QQuickItem, _wholeHolder) // for a panel that takes all the room

  public:
    std::function<void()> onEventGone;

    void Set(int eventId);
    void Refresh();

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

  private:
    struct Row {                                      // of prizes; a header has no prize
        const GameEventComponent *progress = nullptr; // of the event that is shown
        int prize = -1;
        QString kvkType;
    };

    UIEventOverview &Overview() const { return dynamic_cast<UIEventOverview &>(*_scrollRect->headerItem()); }
    void ShowPanels(const GameEvent &event);
    void ShowStandings(const GameEvent &event);
    void ShowSpecialFort(const GameEvent &event);
    void ListRewards(const GameEvent &event);
    void CenterOnFirstUnclaimed();
    static void OpenMap();

    int eventId_ = 0, stageId_ = 0; // the event, and its stage in sight: the event itself where it has none
    bool staysAtTop_ = false;
    FrameLoop::Pending returnToTop_;
    std::optional<GameEvent> shown_;
    std::vector<Row> rows_;
    Panels scopePanels_, kindPanels_;
};
