// The fonts of the system. A desktop has hundreds, and scanning them would delay the start. The game has its own fonts
// and only loads the system's once a text contains characters that these lack.
#pragma once

namespace SystemFonts {

void Disable(); // call before the first font is loaded
void Enable();  // makes every text lay itself out again

} // namespace SystemFonts
