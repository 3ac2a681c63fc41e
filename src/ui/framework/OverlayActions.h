// What all parts of the overlay share: its clock, and what their buttons do.
#pragma once
#include "platform/Json.h"
#include "platform/Observable.h"
#include "platform/Routine.h"
#include <QPointer>
#include <QQuickItem>

class Button;

namespace Overlay {

extern Observable<bool> IsVisible; // what stands in its place hides it
extern Observable<bool> IsSeen;    // false for a screen that fills the stage: out of sight and reach, but all goes on
extern Event<> everySecond;        // while the overlay is in sight; one beat for all, so that the screen is drawn once

void LogMetric(const QString &name, json::object parameters = {}); // adds whether the player is in the city

// The button shows that the screen is on its way.
void OpenFrom(Button *button, std::function<void()> door);

// The overlay itself, and when its parts have come, gone or grown. None before the main scene.
extern QPointer<QQuickItem> view;
extern Event<> onLayout;

// For the small plates: 02:10:45, from a day on 03d:10h.
QString TimeOnPlate(double seconds);

// One stir that draws the eye. Wherever it ends, the item is as it was. A row of a list may go meanwhile.
Routine<> Wiggle(QPointer<QQuickItem> item);
// Waits for the moment at which all that draws the eye stirs. Each second of it is sixty frames of the whole screen: so
// all do it at once, seldom, and never behind a screen.
Routine<> Beat();
constexpr double beatStep = 1. / 30; // of such a Tween

} // namespace Overlay
