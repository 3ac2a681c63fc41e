#include "platform/SystemFonts.h"
#ifdef HAS_FONTCONFIG
#include "platform/QtInternals.h"
#include <fontconfig/fontconfig.h>

void SystemFonts::Disable() {
    // Without a cache folder, fontconfig would read the system's settings after all.
    constexpr char settings[] = R"(<fontconfig><cachedir prefix="xdg">fontconfig</cachedir></fontconfig>)";
    FcConfig *const config = FcConfigCreate();
    FcConfigParseAndLoadFromMemory(config, reinterpret_cast<const FcChar8 *>(settings), FcTrue);
    FcConfigSetCurrent(config);
    FcConfigDestroy(config); // releases our reference
}

void SystemFonts::Enable() {
    FcConfig *const config = FcInitLoadConfigAndFonts();
    FcConfigSetCurrent(config);
    FcConfigDestroy(config);
    QtInternals::ReloadFonts();
}
#else // Qt uses the system's font API
void SystemFonts::Disable() {}
void SystemFonts::Enable() {}
#endif
