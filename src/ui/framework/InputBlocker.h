// Covers the screen while the player must not do anything.
#pragma once
#include "core/ServiceLocator.h"
#include "platform/Event.h"
#include "platform/Observable.h"

class InputBlocker : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _ring)

  public:
    void Count(int more); // reasons to cover the screen; negative removes some

  protected:
    void componentComplete() override; // registers it, as Awake() only runs once it is visible
    void OnEnable() override { StartRoutine(IWatch()); }
    void mousePressEvent(QMouseEvent *) override {} // accepted; QQuickItem would pass it on

  private:
    Routine<> IWatch();
    int reasons_ = 0;
};

namespace GameManager {

// The screen is covered while one of these exists. The cover becomes visible after a moment.
class Cover {
  public:
    Cover();
    ~Cover();
    Cover(const Cover &) = delete;

  private:
    const QPointer<InputBlocker> blocker_;
};

// Cover the start of the game until UnBlockUI, even if called several times. The source, if given, is logged, to trace
// covers that never end.
void BlockUI(const QString &source);
void UnBlockUI(const QString &source);
inline Event<> OnBlockedTooLong; // repeatedly, while a cover doesn't end by itself

// Number of waits that don't block the player. The button that switches between the city and the map shows them.
extern Observable<int> BottomLoaders;
inline void ManageBottomLoader(bool show) { BottomLoaders.Set(BottomLoaders + (show ? 1 : -1)); }

} // namespace GameManager
