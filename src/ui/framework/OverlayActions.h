// Functions and events that all parts of the overlay share.
#pragma once
#include "platform/Json.h"
#include "platform/Observable.h"
#include "platform/Routine.h"
#include <QPointer>
#include <QQuickItem>

class Button;

namespace Overlay {

extern Observable<bool> IsVisible; // false while something else takes its place
extern Observable<bool> IsSeen;    // false behind a full-size screen: invisible and disabled, but still running
inline Event<Node> ShowHarvest;    // what has come in since the player had these resources, by type
inline Event<> everySecond;        // while the overlay can be seen; one for all parts, so that they redraw together

void LogMetric(const QString &name, json::object parameters = {}); // adds whether the player is in the city

// Calls `door`, which opens a screen. The button shows a spinner until the screen is there.
void OpenFrom(Button *button, std::function<void()> door);

// The overlay (null before the main scene), and an event for when its parts appear, disappear or change their size.
extern QPointer<QQuickItem> view;
inline Event<> onLayout;

// For small labels: 02:10:45, from one day on 03d:10h.
QString FormatCompactTime(double seconds);

// Moves the item briefly to attract attention. However this ends, the item returns to its normal pose. It may be
// deleted meanwhile, for instance a row of a list.
Routine<> Wiggle(QPointer<QQuickItem> item);
// Waits until it is time for such a movement. Each one redraws the whole screen for a second, so all items move at the
// same time, rarely, and never behind a screen.
Routine<> UntilNextWiggle();
constexpr double wiggleStep = 1. / 30; // seconds per step of such a Tween

} // namespace Overlay
