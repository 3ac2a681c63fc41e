// The fonts of the system. A desktop has hundreds, and scanning them would delay the start. The game has its own fonts
// and only loads the system's once a text contains characters that these lack.
#pragma once

namespace SystemFaces {

void LeaveOut(); // call before the first font is loaded
void Include();  // makes every text lay itself out again

} // namespace SystemFaces
