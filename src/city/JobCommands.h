// Free ways to shorten a running job.
#pragma once
#include "platform/Json.h"
#include "state/QueueTimer.h"

class Button;

namespace GameManager {

// The button shows a waiting state until the reply. After that, onDone is called, even if it is a failure.
void RequestHelp(std::shared_ptr<QueueTimer> timer, Button *button, std::function<void()> onDone = {});
// For all buttons that shorten a running job: while one waits for its reply, the others for the same job do, too, as
// the job may be about to end. Call it whenever they show another job, or none.
void SetJob(std::initializer_list<Button *> buttons, const QueueTimer *timer);
// Finishes a construction that is in its last minutes.
void UseFreeSpeedUp(std::shared_ptr<QueueTimer> timer);

} // namespace GameManager
