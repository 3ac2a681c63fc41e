#include "platform/SystemFaces.h"
#include <fontconfig/fontconfig.h>
#include <private/qfontdatabase_p.h>

void SystemFaces::LeaveOut() {
    // Letters are drawn as with the usual settings; a place for what is found, or else the system's settings are read.
    constexpr char settings[] = R"(<fontconfig>
        <cachedir prefix="xdg">fontconfig</cachedir>
        <match target="pattern"><edit name="hintstyle" mode="append"><const>hintslight</const></edit></match>
    </fontconfig>)";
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
