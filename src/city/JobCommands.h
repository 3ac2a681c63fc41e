// Free ways to shorten a running job.
#pragma once
#include "platform/Json.h"
#include "state/QueueTimer.h"

namespace GameManager {

// onDone is called after the reply, even if that is a failure.
void RequestHelp(std::shared_ptr<QueueTimer> timer, std::function<void()> onDone = {});
// Finishes a construction that is in its last minutes.
void UseFreeSpeedUp(std::shared_ptr<QueueTimer> timer, std::function<void()> onDone = {});

} // namespace GameManager
