// What the player can do about a running job, short of paying for it.
#pragma once
#include "platform/Json.h"
#include "state/QueueTimer.h"

namespace GameManager {

// onDone is called after the reply, whatever it says.
void RequestHelp(std::shared_ptr<QueueTimer> timer, std::function<void()> onDone = {});
void UseFreeSpeedUp(std::shared_ptr<QueueTimer> timer,
                    std::function<void()> onDone = {}); // a construction's last minutes

} // namespace GameManager
