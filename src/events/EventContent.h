// The panel that an event type adds to its details in "Events", between the picture and the prizes. One line beside the
// panel's class registers it:
//
//     static const EventContent content(EventType::WheelOfFortune, "Client/Events/UIWofCustomActions.qml");
//
// See ui/framework/Panels.h. An EventScopeContent registers a panel for all events of a scope, such as the competing
// kingdoms and the alliance's best members. It is shown above the event type's own panel.
#pragma once
#include "events/EventType.h"
#include "events/GameEvent.h"
#include "ui/framework/Panels.h"

using EventContent = Panel<EventType>;
using EventScopeContent = Panel<GameEvent::EventScope>;

// A panel is as high as its implicitHeight; 0 hides it. With `isWhole: true` it fills all the room below the picture,
// replacing the points and the prizes.
class EventPanel : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool isWhole MEMBER isWhole)

  public:
    // Called after OnEnable when the player opens the event, and whenever its data changes. The reference is only valid
    // until the next list of events: keep the Id, and call Game::FindEvent in button actions.
    virtual void Set(const GameEvent &event) = 0;

    bool isWhole = false;
};
