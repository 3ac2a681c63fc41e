#include "localization/FontHelper.h"
#include "localization/Localization.h"
#include <QFont>

namespace {

const struct {
    QString code;
    QStringList bold, regular;
} fallbacks[] = {
    {"ja", {"Noto Serif CJK JP", "Noto Sans CJK JP"}, {"Noto Sans CJK JP", "Noto Sans CJK SC", "Noto Sans CJK KR"}},
    {"zh", {"Noto Serif CJK SC", "Noto Sans CJK SC"}, {"Noto Sans CJK SC", "Noto Sans CJK JP", "Noto Sans CJK KR"}},
    {"ru", {"Noto Serif"}, {"Noto Sans"}},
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
    QStringList bold, regular;
    for (const auto &fallback : fallbacks)
        if (fallback.code == languageCode) {
            bold = fallback.bold;
            regular = fallback.regular;
        }
    for (const QString &font : baseBoldFonts) SetupFont(font, bold);
    for (const QString &font : baseRegularFonts) SetupFont(font, regular);
}

#include "moc_FontHelper.cpp"
