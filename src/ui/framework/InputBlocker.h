// The cover that keeps the player from a second command while the first waits for its reply.
#pragma once
#include "core/ServiceLocator.h"
#include "net/Response.h"
#include "platform/Observable.h"

class InputBlocker : public Component {
    Q_OBJECT
    QML_ELEMENT

  protected:
    void componentComplete() override; // registers while it is still hidden
    void OnEnable() override { StartRoutine(IWatch()); }

  private:
    Routine<> IWatch();
};

namespace GameManager {

// Not counted: one UnBlockUI lifts the cover. The source, when given, is recorded, so that covers left behind can be
// traced.
void BlockUI(const QString &source);
void UnBlockUI(const QString &source);
Routine<Response> Covered(Routine<Response> command); // under the cover until the reply is there
extern Event<> OnBlockedTooLong; // every 30 seconds under the cover: a reply that has not come by then is lost

// Waits that leave the player free to go on. The button that switches between the city and the map shows them.
extern Observable<int> BottomLoaders;
inline void ManageBottomLoader(bool show) { BottomLoaders.Set(BottomLoaders + (show ? 1 : -1)); }

} // namespace GameManager
