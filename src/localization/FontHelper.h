// Sets the fallbacks of the game's fonts for the current language. Many characters have the same code in Chinese and
// Japanese but look different, so the first fallback decides how they are drawn.
#pragma once
#include "core/Singleton.h"

class FontHelper : public Component, public Singleton<FontHelper> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList baseBoldFonts MEMBER baseBoldFonts)
    Q_PROPERTY(QStringList baseRegularFonts MEMBER baseRegularFonts)

  public:
    // Font families of titles and of body text.
    QStringList baseBoldFonts, baseRegularFonts;

    // Only called at the start, for the language that is current then.
    void PrepareFonts(const QString &languageCode);

  protected:
    void Awake() override;
};
