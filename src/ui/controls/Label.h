// A text on a screen. It has all properties of Qt Quick's Text (wrapping, alignment, elision …), but shows its text
// literally unless told otherwise: names and messages of players are never markup.
#pragma once
#include <QtQml/qqmlregistration.h>
#include <private/qquicktext_p.h>

class Label : public QQuickText {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Tone tone READ tone WRITE setTone NOTIFY toneChanged)
    // Cut off beyond what a screen could show: a longer text takes longer to lay out, and players choose names. The
    // drawn text has additional characters that prevent line breaks within a Japanese word or before a French colon.
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY wordsChanged FINAL)
    // Overrides the colour of the tone.
    Q_PROPERTY(QColor color READ color WRITE setColor NOTIFY colorChanged)
    // A dark edge keeps the text readable on any picture.
    Q_PROPERTY(bool edged READ edged WRITE setEdged NOTIFY edgedChanged)
    // Interprets the text as markup. Only for the game's own texts; Marked() inserts what players wrote.
    Q_PROPERTY(bool markup READ markup WRITE setMarkup NOTIFY markupChanged)
    // A tapped link opens its target: a web page, or a place in the game (overlay/TextLinks.h).
    Q_PROPERTY(bool opensLinks READ opensLinks WRITE setOpensLinks NOTIFY opensLinksChanged)

  public:
    static inline Event<const QString &> linkTapped; // in any label with opensLinks

    // The tones before Light are for paper, the others for wood, buttons and pictures.
    enum Tone { Ink, SoftInk, Ready, Missing, Light, SoftLight, Gold, LightReady, LightMissing };
    Q_ENUM(Tone)

    explicit Label(QQuickItem *parent = nullptr);

    const QString &text() const { return text_; }
    void setText(const QString &text);

    Tone tone() const { return tone_; }
    void setTone(Tone tone);
    void setColor(const QColor &color);
    bool edged() const { return style() == Outline; }
    void setEdged(bool edged);
    bool markup() const { return textFormat() == StyledText; }
    void setMarkup(bool markup);
    bool opensLinks() const { return opensLinks_; }
    void setOpensLinks(bool opens);

    // Converts the tags that translators and servers use to markup: <link=…>, <color=#…>, <b>, <i>, <u>.
    static QString Marked(const QString &text);

    // Also replaces placeholders with names, titles and other texts of players. In these, neither markup nor
    // placeholders have an effect:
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
    void mouseReleaseEvent(QMouseEvent *event) override;

  private:
    QString text_;
    Tone tone_ = Ink;
    bool coloured_ = false;
    bool opensLinks_ = false;
};
