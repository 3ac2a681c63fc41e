// Covers the screen, so that the player can't give a second command while the first one waits for its reply.
#pragma once
#include "core/ServiceLocator.h"
#include "net/Response.h"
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

// The screen is covered until all covers have ended. The source, if given, is logged, to trace covers that never end.
Routine<Response> WithInputBlocked(Routine<Response> command, QString source = {}); // until the reply is there
void BlockUI(const QString &source); // covers the start of the game until UnBlockUI, even if called several times
void UnBlockUI(const QString &source);
inline Event<> OnBlockedTooLong; // a reply seems lost: every 30 seconds under the cover, or when the player is told so

// Number of waits that don't block the player. The button that switches between the city and the map shows them.
extern Observable<int> BottomLoaders;
inline void ManageBottomLoader(bool show) { BottomLoaders.Set(BottomLoaders + (show ? 1 : -1)); }

} // namespace GameManager
