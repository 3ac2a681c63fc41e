// Whether the player can call the alliance to a rally on the chosen tile. Who can't is told why.
#pragma once

class WorldTile;

bool CheckRallyButtonStatus(const WorldTile &tile);
