// The windows of the battlefield that other subsystems lead to.
#pragma once

namespace AvADoors {

void OpenEvent();
void OpenMiniMap(int displayKingdomId);

} // namespace AvADoors
