// The windows of commanders that other subsystems lead to.
#pragma once

namespace CommanderDoors {

void OpenCommanders();

} // namespace CommanderDoors
