// What the player can do about a running job, short of paying for it.
#pragma once
#include "platform/Json.h"
#include "state/QueueTimer.h"

struct HelpRequest;

namespace GameManager {

// onDone is called after the reply, whatever it says.
void RequestHelp(std::shared_ptr<QueueTimer> timer, std::function<void()> onDone = {});
void HelpUsers(const std::vector<HelpRequest> &requests); // of the alliance's members; the own ones are left out
void UseFreeSpeedUp(std::shared_ptr<QueueTimer> timer,
                    std::function<void()> onDone = {}); // a construction's last minutes

} // namespace GameManager
