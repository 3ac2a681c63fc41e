// Free ways to shorten a running job.
#pragma once
#include "platform/Json.h"
#include "state/QueueTimer.h"

class Button;

namespace GameManager {

// The button shows a waiting state until the reply. After that, onDone is called, even if it is a failure.
void RequestHelp(std::shared_ptr<QueueTimer> timer, Button *button, std::function<void()> onDone = {});
// Call it whenever such a button shows another job, or none: it then waits only for the help with that one.
void SetHelpedJob(Button *button, const QueueTimer *timer);
// Finishes a construction that is in its last minutes.
void UseFreeSpeedUp(std::shared_ptr<QueueTimer> timer);

} // namespace GameManager
