// How many armies the player can have out, and how many are.
#pragma once

namespace MarchManager {

// Everything that takes a march: armies on their way, gatherings, reinforcements that allies keep, rallies.
int NrOfActiveMarches();
int MyActiveMarchesCapacity();
int NrOfAvailableCommanders(); // recruited and at home
// Negative when the player has lost a commander or a perk meanwhile.
int NrOfAvailableMarchesLeft();
bool HasActiveMarches(); // those that march to or with a rally count as well

} // namespace MarchManager

namespace GameManager {
// Whether another army can set out; the player is told when it cannot.
bool CheckMarchesLeft();
} // namespace GameManager
