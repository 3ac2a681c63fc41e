// The faces of the system, of which a desktop has hundreds: to look through them holds up the start. The game brings
// its own, and does without the others until a text has letters that these lack.
#pragma once

namespace SystemFaces {

void LeaveOut(); // before the first face is loaded
void Include();  // lays out every text again

} // namespace SystemFaces
