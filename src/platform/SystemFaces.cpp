#include "platform/SystemFaces.h"
#ifdef HAS_FONTCONFIG
#include <fontconfig/fontconfig.h>
#include <private/qfontdatabase_p.h>

void SystemFaces::LeaveOut() {
    // Without a place for what is found the system's settings would be read after all.
    constexpr char settings[] = R"(<fontconfig><cachedir prefix="xdg">fontconfig</cachedir></fontconfig>)";
    FcConfig *const config = FcConfigCreate();
    FcConfigParseAndLoadFromMemory(config, reinterpret_cast<const FcChar8 *>(settings), FcTrue);
    FcConfigSetCurrent(config);
    FcConfigDestroy(config); // our share of it
}

void SystemFaces::Include() {
    FcConfig *const config = FcInitLoadConfigAndFonts();
    FcConfigSetCurrent(config);
    FcConfigDestroy(config);
    QFontDatabasePrivate::instance()->invalidate();
}
#else // Qt asks the system itself
void SystemFaces::LeaveOut() {}
void SystemFaces::Include() {}
#endif
