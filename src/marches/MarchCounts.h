// How many armies the player has out, and how many are possible.
#pragma once

namespace MarchManager {

// Counts everything that takes up a march slot: armies on their way, gatherings, reinforcements with allies, rallies.
int NrOfActiveMarches();
int MyActiveMarchesCapacity();
int NrOfAvailableCommanders(); // recruited and at home
// Negative if the player has lost a commander or a perk while armies are out.
int NrOfAvailableMarchesLeft();
bool HasActiveMarches(); // also counts armies that march to or with a rally

} // namespace MarchManager
