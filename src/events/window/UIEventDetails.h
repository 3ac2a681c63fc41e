// The details of an event in "Events": points and ranks, the panels of its type and scope, and its prizes. Drawn by
// EventDetails.qml.
#pragma once
#include "events/EventContent.h"
#include "events/window/UIEventListing.h"
#include "events/window/UIEventRequirementListing.h"
#include "events/window/UIEventSelector.h"
#include "events/window/UIUnlockEvent.h"

// Points and rank of a player, alliance or kingdom. Drawn by EventStanding.qml.
class UIEventStanding : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _name)
    SCENE_REF(Label, _points)
    SCENE_REF(Label, _rank)
};

// The part above the prizes, which scrolls with them. Drawn by EventOverview.qml.
class UIEventOverview : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIEventSelector, _eventSelector)
    SCENE_REF(QQuickItem, _eventDetailsHolder)
    SCENE_REF(RowRepeater, _standings)
    SCENE_REF(Button, _howToGetPoints)
    SCENE_REF(Button, _joinAlliance) // where the alliance's points would be
    SCENE_REF(QQuickItem, _scopeHolder)
    SCENE_REF(QQuickItem, _typeHolder)
    SCENE_REF(QQuickItem, _typePlace) // in _typeHolder or, for panels with isWhole, _wholeHolder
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
    SCENE_REF(QQuickItem, _wholeHolder) // for a panel with isWhole

  public:
    std::function<void()> onEventGone;

    void Set(int eventId);
    void Refresh();

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

  private:
    struct Row {                                      // a prize, or a header if prize is -1
        const GameEventComponent *progress = nullptr; // points into shown_
        int prize = -1;
        QString kvkType;
    };

    UIEventOverview &Overview() const { return dynamic_cast<UIEventOverview &>(*_scrollRect->headerItem()); }
    void ShowPanels(const GameEvent &event);
    void ShowStandings(const GameEvent &event);
    void ShowSpecialFort(const GameEvent &event);
    void ListRewards(const GameEvent &event);
    void ShowTop();
    static void OpenMap();

    int eventId_ = 0, stageId_ = 0; // the event and the stage shown; the same if it has no stages
    bool staysAtTop_ = false;
    qreal heightAtPrize_ = -1; // of the overview when the list was scrolled to a prize below it; -1 if it wasn't
    FrameLoop::Pending returnToTop_;
    std::optional<GameEvent> shown_;
    std::vector<Row> rows_;
    Panels scopePanels_, typePanels_;
};
