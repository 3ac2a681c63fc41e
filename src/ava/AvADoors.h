// Opens windows of the battlefield, for other subsystems.
#pragma once

namespace AvADoors {

void OpenEvent(int eventId);
void OpenMiniMap(int displayKingdomId);

} // namespace AvADoors
