// Taps in a row at one place: which of them the player means. Button.cpp has the rules.
//
// A button whose tap pays or uses up something names it, so that nobody spends anything on what has just appeared below
// the finger. In a list, it names the item, since another row may take its place:
//
//     Button { text: qsTrId("Open"); spends: "key" }
//     Button { text: qsTrId("Use"); spends: name.text }
#pragma once
#include <QPointF>

namespace Taps {

// Whether a touch on a control is still meant for the button that was tapped there before the control appeared. `place`
// is in the window.
bool AreForLastButton(double appeared, const QPointF &place);

void OnDropped(); // call it for a tap that reaches no control, as it came too soon
void OnAsked();   // call it when the tapped button sends a request without a spinner of its own

} // namespace Taps
