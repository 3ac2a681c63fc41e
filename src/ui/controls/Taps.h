// Decides whether a tap is meant for the control that it hits. Players mean what they could see there:
//
// - What has just appeared or changed takes no tap for 0.3 s, as nobody reacts faster. Only what the player's own last
//   touch has changed elsewhere, or typing, is expected, and can be tapped at once.
// - Players who tap on at one place expect the same again. If another button comes up there that pays or settles
//   something, it takes no tap for 0.7 s, so that they have time to stop. Green ones, which they often tap there next
//   (use, build), take one as soon as they have stood still for 0.35 s.
// - Quick taps at one place, less than 0.35 s apart, are one decision about what was there at the first of them: they
//   pay only once. Green buttons (use, collect) take each of them.
// - Slow fingers are also slow to tap twice: what pays waits at least for as long as the last tap took.
// - Whoever taps on is heard after 0.7 s at the latest, if the first of these taps was already for the same.
//
// Buttons ask here by themselves. One whose tap can't be undone names what it spends or settles. In a list, that is the
// name of the item or player, as another row may take its place:
//
//     Button { text: qsTrId("Open"); spends: "key" }
//     Button { text: qsTrId("Use"); spends: name.text }
#pragma once
#include <QPointF>
#include <QPointer>
#include <functional>

class Button;
class QQuickItem;

namespace Taps {

constexpr qreal finger = 44;   // the logical pixels that a fingertip needs
constexpr qreal gliding = 100; // logical pixels per second; what moves more slowly seems to stand still

// Call these as soon as a finger comes down on the window, and leaves it: lists pass touches on late.
void OnTouch(const QPointF &place);
void OnRelease();
// Call it whenever a finger comes down, moves or leaves, and when the player opens the game or returns to it.
void OnFinger();
double LastTouch(); // when it last did, or the player typed
// Whether that was within the last minute. A tablet may lie on the table, or another window hide the game.
bool IsSomebodyThere();
// Call it when that touch stops something that glides: it does nothing else.
void OnCatch();
// Call it when something that covers the screen appears or goes, or when a tab opens by itself.
void OnScreen();
// Call it in each frame of its transition, which slow devices draw late.
void OnScreenFrame();
// Call it when the player types.
void OnTyped();
// Call it when that touch has tapped a button. Its look identifies what players see of it.
void OnTap(std::size_t look);
// For tests, whose clock begins anew.
void Forget();
// What a control offers to a tap.
struct Offer {
    double changed = 0;   // when that last changed, by FrameLoop::Now()
    bool isFree = false;  // costs nothing: each of several quick taps counts
    std::size_t look = 0; // of a button, as for OnTap()
    bool isHabit = false; // players often tap it next, such as "use" after an item
};
// Whether the latest touch is meant for this control. Ask again when the finger goes up, as the control may have
// changed below it.
bool IsMeant(const QQuickItem &control, const Offer &offer = {});

// The button whose action is running, or null. A command lets it wait for the reply (ui/notices/Ask.h).
extern QPointer<Button> handled;
// For what runs once the player has answered a question: `handled` is then the button that led to the question.
std::function<void()> Continued(std::function<void()> action);

} // namespace Taps
