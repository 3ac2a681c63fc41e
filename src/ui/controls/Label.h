// A text on a screen. It is the scene's own text item, so that every property of one is there (wrapping, alignment,
// elision …), but shows what it is given as it stands: names and messages of players are never markup.
#pragma once
#include <QtQml/qqmlregistration.h>
#include <private/qquicktext_p.h>

class Label : public QQuickText {
    Q_OBJECT
    QML_ELEMENT
    // Reads the text as markup. For texts of our own only; what players wrote goes in through toHtmlEscaped().
    Q_PROPERTY(bool markup READ markup WRITE setMarkup NOTIFY markupChanged)

  public:
    explicit Label(QQuickItem *parent = nullptr);

    bool markup() const { return textFormat() == StyledText; }
    void setMarkup(bool markup);

  signals:
    void markupChanged();
};
