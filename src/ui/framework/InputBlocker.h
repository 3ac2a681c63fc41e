// The cover that keeps the player from a second command while the first waits for its reply.
#pragma once
#include "core/ServiceLocator.h"
#include "net/Response.h"
#include "platform/Observable.h"

class InputBlocker : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _ring)

  public:
    void Count(int more); // what it covers the screen for

  protected:
    void componentComplete() override; // registers while it is still hidden
    void OnEnable() override { StartRoutine(IWatch()); }

  private:
    Routine<> IWatch();
    int reasons_ = 0;
};

namespace GameManager {

// The screen is covered until all that covered it have ended. The source, when given, is recorded, so that covers left
// behind can be traced.
Routine<Response> Covered(Routine<Response> command, QString source = {}); // until the reply is there
void BlockUI(const QString &source); // by a start of the game, of which there is one, until UnBlockUI
void UnBlockUI(const QString &source);
extern Event<> OnBlockedTooLong; // a reply is lost: every 30 seconds under the cover, and when the player is told so

// Waits that leave the player free to go on. The button that switches between the city and the map shows them.
extern Observable<int> BottomLoaders;
inline void ManageBottomLoader(bool show) { BottomLoaders.Set(BottomLoaders + (show ? 1 : -1)); }

} // namespace GameManager
