// Taps in a row at one place: which of them the player means. Button.cpp has the rules.
//
// A button whose tap costs something tells it in QML, so that nobody pays for what has just appeared below the finger:
//
//     readonly property bool spends: true
#pragma once

namespace Taps {

void OnDropped(); // call it for a tap that reaches no control, as it came too soon
void OnAsked();   // call it when the tapped button sends a request without a spinner of its own

} // namespace Taps
