// The colours of the player's own city. Its pictures are painted for the North, with blue roofs, flags and coats, which
// players of the South see in red.
#pragma once
#include "state/PlayerSide.h"

namespace Pictures {

void SetSide(PlayerSide side); // the player's

} // namespace Pictures
