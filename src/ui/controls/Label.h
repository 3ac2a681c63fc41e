// A text on a screen. It is the scene's own text item, so that every property of one is there (wrapping, alignment,
// elision …), but shows what it is given as it stands: names and messages of players are never markup.
#pragma once
#include <QtQml/qqmlregistration.h>
#include <private/qquicktext_p.h>

class Label : public QQuickText {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Tone tone READ tone WRITE setTone NOTIFY toneChanged)
    // Cut at what no screen could show: laying out a text takes longer the longer it is, and players choose names.
    // What is drawn has further marks, so that no line ends within a Japanese word or before a French colon.
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY wordsChanged FINAL)
    // A colour of its own, which goes before the tone.
    Q_PROPERTY(QColor color READ color WRITE setColor NOTIFY colorChanged)
    // A dark edge keeps the text readable on any picture.
    Q_PROPERTY(bool edged READ edged WRITE setEdged NOTIFY edgedChanged)
    // Reads the text as markup. For texts of our own only; Marked() puts in what players wrote.
    Q_PROPERTY(bool markup READ markup WRITE setMarkup NOTIFY markupChanged)
    // A tapped link opens what it names: a web page, or a place in the game (overlay/TextLinks.h).
    Q_PROPERTY(bool opensLinks READ opensLinks WRITE setOpensLinks NOTIFY opensLinksChanged)

  public:
    static inline Event<const QString &> linkTapped; // in any label that opens them

    // The first are for paper, those from Light on for wood, buttons and pictures.
    enum Tone { Ink, SoftInk, Ready, Missing, Light, SoftLight, Gold, LightReady, LightMissing };
    Q_ENUM(Tone)

    explicit Label(QQuickItem *parent = nullptr);

    const QString &text() const { return _text; }
    void setText(const QString &text);

    Tone tone() const { return _tone; }
    void setTone(Tone tone);
    void setColor(const QColor &color);
    bool edged() const { return style() == Outline; }
    void setEdged(bool edged);
    bool markup() const { return textFormat() == StyledText; }
    void setMarkup(bool markup);
    bool opensLinks() const { return _opensLinks; }
    void setOpensLinks(bool opens);

    // The markup of a text with the marks that translators and servers use: <link=…>, <color=#…>, <b>, <i>, <u>.
    static QString Marked(const QString &text);

    // The same, filled with names, titles and whatever else players wrote. None of that is ever markup, nor filled
    // again:
    //
    //     Label::Marked(ScriptLocalization::Notice(), {{"{PLAYER_NAME}", name, "b"}, {"{TEXT}", message}})
    struct Words {
        QString placeholder, text;
        QString mark = {}; // "b", "color=#ffce5c"
    };
    static QString Marked(const QString &text, const std::vector<Words> &words);

  signals:
    void wordsChanged();
    void toneChanged();
    void edgedChanged();
    void markupChanged();
    void opensLinksChanged();

  protected:
    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *data) override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;

  private:
    QString _text;
    Tone _tone = Ink;
    bool _coloured = false;
    bool _opensLinks = false;
};
