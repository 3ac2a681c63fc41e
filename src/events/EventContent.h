// What a kind of event has of its own in the details of "Events", between the picture of the event and its prizes. One
// line makes a panel known, beside its class:
//
//     static const EventContent content(EventType::WheelOfFortune, "Client/Events/UIWofCustomActions.qml");
//
// ui/framework/Panels.h tells the rest. What events of a whole scope share is an EventScopeContent, which stands above
// it: the alliance's best members, the kingdoms against each other.
#pragma once
#include "events/EventType.h"
#include "events/GameEvent.h"
#include "ui/framework/Panels.h"

using EventContent = Panel<EventType>;
using EventScopeContent = Panel<GameEvent::EventScope>;

// As high as its implicitHeight says, 0 for nothing to show; one with `isWhole: true` takes all the room below the
// picture, in place of the points and the prizes too.
class EventPanel : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool isWhole MEMBER isWhole)

  public:
    // When the player opens the event, after OnEnable, and again with all news of it: points, prizes, tasks, a new
    // list. The record lives until the next list: keep its Id, and Game::FindEvent it when a button needs it.
    virtual void Set(const GameEvent &event) = 0;

    bool isWhole = false;
};
