// The main scene shows the city or the kingdom map; windows and screens come in front of either.
#pragma once
#include "platform/Observable.h"
#include "platform/Routine.h"

class QQuickItem;

namespace GameManager {

extern Observable<bool> inCityView;                   // or else on the map
void SetViews(QQuickItem *city, QQuickItem *kingdom); // for the main scene

inline bool IsCityViewActive() { return inCityView; }
inline bool isKingdomViewActive() { return !inCityView; }
QQuickItem *ActiveView();   // none before the main scene
bool IsViewCovered();       // by a screen or another window
bool IsBehindLargeScreen(); // which leaves little of the view in sight
// Whether that step of what moves in the view is worth drawing the whole screen anew: each one while nothing lies
// before it, few behind a screen that leaves most of it in sight, else none.
bool IsStepSeen(int step);
Routine<> UntilAtLeisure(); // for what opens by itself: nothing leads the player, and nothing is open

// For the player's button: closes what covers the view; only an uncovered view gives way to the other.
void SwitchGameView();
// Take effect at the next frame.
void OpenCityView();
void OpenKingdomView();           // closes every screen
Routine<> GoToKingdomView();      // ends when the player is there, for who opens a screen then
extern Event<> OnSwitchToKingdom; // by the player's button: the map shows the own castle
// Closes whatever is open, and leads to the city.
void CleanView();

} // namespace GameManager
