// Opens windows of the battlefield, for other subsystems.
#pragma once

namespace AvADoors {

void OpenEvent();
void OpenMiniMap(int displayKingdomId);

} // namespace AvADoors
