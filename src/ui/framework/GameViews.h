// The main scene shows the city or the kingdom map; windows and screens come in front of either.
#pragma once
#include "platform/Observable.h"
#include "platform/Routine.h"

class QQuickItem;

namespace GameManager {

extern Observable<bool> inCityView;                   // false: on the map
void SetViews(QQuickItem *city, QQuickItem *kingdom); // called by the main scene

inline bool IsCityViewActive() { return inCityView; }
inline bool isKingdomViewActive() { return !inCityView; }
QQuickItem *ActiveView();                    // null before the main scene
bool IsViewCovered();                        // by a screen or another window
bool IsBehindLargeScreen();                  // true if a screen hides most of the view
bool IsBehindScreen(const QQuickItem &item); // true if a screen hides the middle of the item
// Whether this step of an animation in the view is worth redrawing the whole screen: every step while nothing covers
// the view, few behind a screen that leaves most of it visible, otherwise none.
bool ShouldDrawStep(int step);
// For pop-ups that the player hasn't asked for: waits for 5 seconds in which the player touches nothing, and nothing is
// open, shown in a Moment or guides the player. For players who never rest that long, shorter rests count after some
// minutes. Pop-ups that wait at the same time come one after the other.
Routine<> UntilIdle();
// Something that players should see in peace, such as a celebration. It lasts as long as this object.
class Moment {
  public:
    Moment() { ++running_; }
    ~Moment() { --running_; }
    Moment(const Moment &) = delete;
    static bool IsAny() { return running_ > 0; }

  private:
    static inline int running_ = 0;
};

// For the player's button: closes what covers the view, or switches to the other view if nothing does.
void SwitchGameView();
// Take effect at the next frame.
void OpenCityView();
void OpenKingdomView();           // closes every screen
Routine<> GoToKingdomView();      // ends once the map is shown, so that a screen can open there
inline Event<> OnSwitchToKingdom; // raised by the player's button; the map goes to the player's castle
// Goes to the city and closes all windows. Also closes all screens, unless the player was on the map.
void CleanView();

} // namespace GameManager
