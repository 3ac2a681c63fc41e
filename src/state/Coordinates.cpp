#include "state/Coordinates.h"
#include "state/Kingdoms.h"

void Coordinates::Read(Node json) {
    Fields{json}("x", X)("y", Y)("k", K);
    // Battlefields are displayed with their real id.
    if (json["k"]) DisplayedK = IsBattlefieldKingdom(K) ? K : Game::m_Kingdoms.GetDisplayKingdomId(K);
}

GridPosition Coordinates::Get2DCoordinates(int k) const {
    return Game::m_Kingdoms.GetGridPositionFromRealKingdom({X, Y}, k);
}
