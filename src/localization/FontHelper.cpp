#include "localization/FontHelper.h"
#include "localization/Localization.h"
#include <QFont>

namespace {

// Sans serif even for titles: the thin strokes of serif fonts look too light beside our heavy title font.
const struct {
    QString code;
    QStringList families;
} fallbacks[] = {
    {"ja", {"Noto Sans CJK JP", "Noto Sans CJK SC", "Noto Sans CJK KR"}},
    {"zh", {"Noto Sans CJK SC", "Noto Sans CJK JP", "Noto Sans CJK KR"}},
    {"ru", {"Noto Sans"}},
};

void SetupFont(const QString &family, const QStringList &fallback) {
    QFont::removeSubstitutions(family);
    if (!fallback.isEmpty()) QFont::insertSubstitutions(family, fallback);
}

} // namespace

void FontHelper::Awake() {
    if (!BecomeInstance()) return;
    Scenes::KeepWhenSceneChanges(this);
    PrepareFonts(Localization::CurrentLanguage().code);
}

void FontHelper::PrepareFonts(const QString &languageCode) {
    QStringList families;
    for (const auto &fallback : fallbacks)
        if (fallback.code == languageCode) families = fallback.families;
    for (const QString &font : baseBoldFonts + baseRegularFonts) SetupFont(font, families);
}

#include "moc_FontHelper.cpp"
