// Taps in a row at one place: which of them the player means. Nobody pays for, uses up or changes anything that has
// just appeared below the finger.
//
// Buttons ask here by themselves. One whose tap costs something names that; in a list, it names the item, since another
// row may take its place:
//
//     Button { text: qsTrId("Open"); spends: "key" }
//     Button { text: qsTrId("Use"); spends: name.text }
#pragma once
#include <QPointF>

class Button;
class QQuickItem;

// All places are in the window.
namespace Taps {

constexpr qreal finger = 44; // the logical pixels that a fingertip needs

// Properties of the rows of lists: that they are rows, and when a row last showed something else than before.
constexpr char isRow[] = "isRow", changed[] = "changed";

// Whether two taps this many seconds and logical pixels apart are one quick double tap.
bool AreQuick(double pause, const QPointF &way);
// Whether the second of two taps comes before the player can see what the first one has brought up there.
bool AreSoon(double pause, const QPointF &way);

// Call it as soon as a finger comes down, with the button there, or null: lists pass a touch on late.
void OnTouch(const Button *button, const QPointF &place);
// Whether the player means this button by the tap that has just begun. Call it once for each tap.
bool IsMeant(const Button &button, const QPointF &place);
// Whether it is still for what the finger came down on: a row of a list may show something else by now.
bool IsStillMeant(const Button &button);
// Whether a button was there a moment ago, and was tapped; or whether the player still taps on after it has sent a
// request, or after its window has closed by itself.
bool WasButtonAt(const QPointF &place);
// The same for a touch on a control that appeared at that time, or that lay behind the button. Call it for each touch.
bool IsForLastButton(const QQuickItem &control, double appeared, const QPointF &place);

// Exists while the player changes something, such as an amount: a price that rises meanwhile isn't news.
struct Choice {
    Choice() { ++running; }
    ~Choice() { --running; }
    Choice(const Choice &) = delete;
    static inline int running = 0;
};

QString ContentOf(const QQuickItem &row); // what the player sees there, but for numbers
void OnDropped();                         // call it for a tap that reaches no control, as it came too soon
void OnClosed();                          // call it when a window closes
void OnAsked();                           // call it when the tapped button sends a request without a spinner of its own
void OnLoading(const Button &button, bool begins); // call it before a spinner appears on the button, or goes

} // namespace Taps
