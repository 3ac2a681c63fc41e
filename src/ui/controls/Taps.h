// A tap means what the player could see there:
//
// - What appears or changes takes taps only 0.3 s later, as nobody reacts faster. A button that pays or settles
//   something must have been there for 0.7 s, as players who tap steadily don't stop sooner. But what a tap brings up
//   elsewhere is expected, and can be tapped at once.
// - Taps at one place less than 0.35 s apart are one decision. They spend something only once, and nothing on what came
//   up after the first of them. Green buttons (use, collect) go on as long as it is the same.
//
// Buttons ask here by themselves. One whose tap can't be undone names what it spends or settles. In a list, that is the
// name of the item or player, as another row may take its place:
//
//     Button { text: qsTrId("Open"); spends: "key" }
//     Button { text: qsTrId("Use"); spends: name.text }
#pragma once
#include <QPointF>
#include <QPointer>

class Button;
class QQuickItem;

namespace Taps {

constexpr qreal finger = 44;   // the logical pixels that a fingertip needs
constexpr qreal gliding = 100; // logical pixels per second; what moves more slowly seems to stand still

// Call these as soon as a finger comes down on the window, and leaves it: lists pass touches on late.
void OnTouch(const QPointF &place);
void OnRelease();
// Call it when that touch stops something that glides: it does nothing else.
void OnCatch();
// Call it when something that covers the screen appears or goes.
void OnScreen();
// Whether the latest touch means this control, which last changed at that time, by FrameLoop::Now(). `appeared` is only
// for one that pays. Ask again when the finger goes up, as it may have changed below it.
bool IsMeant(const QQuickItem &control, double changed = 0, bool isFree = false, double appeared = -1);

extern QPointer<Button> handled; // the button whose action runs now, or null

} // namespace Taps
