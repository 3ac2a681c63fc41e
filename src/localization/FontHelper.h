// Gives the game's faces the fallback faces that readers of the current language expect. Chinese and Japanese write
// many characters with the same code but not in the same way, so the first fallback decides how they look.
#pragma once
#include "core/Singleton.h"

class FontHelper : public Component, public Singleton<FontHelper> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList baseBoldFonts MEMBER baseBoldFonts)
    Q_PROPERTY(QStringList baseRegularFonts MEMBER baseRegularFonts)

  public:
    // The families of titles and of running text.
    QStringList baseBoldFonts, baseRegularFonts;

    // Done at the start, for the language that is current then.
    void PrepareFonts(const QString &languageCode);

  protected:
    void Awake() override;
};
