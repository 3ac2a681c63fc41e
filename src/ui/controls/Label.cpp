#include "ui/controls/Label.h"
#include "core/utils/Text.h"
#include "localization/Localization.h"
#include "ui/theme/Theme.h"
#include <QMouseEvent>
#include <QRegularExpression>
#include <QWindow>

Label::Label(QQuickItem *parent) : QQuickText(parent) {
    // Otherwise each of these calls lays out the text, the first one in a font that the game doesn't use.
    QQuickItem::classBegin();
    setTextFormat(PlainText);
    setHAlign(AlignLeft); // even for right-to-left scripts, so that it stays next to what it belongs to
    setFont(Theme::TextFont());
    QQuickText::setColor(Theme::ink);
    QQuickItem::componentComplete();
}

// Japanese and Chinese have no spaces, so a line could break within any word. Only a dictionary knows all words, but a
// run of katakana is one, and so are most runs of up to four Chinese characters and the pairs in longer runs. Hiragana
// behind them belong to them: 建てましょう.
static QString WithWholeWords(const QString &text) {
    const auto isKatakana = [](QChar letter) { return letter >= u'ァ' && letter <= u'ヿ' && letter != u'・'; };
    const auto isCharacter = [](QChar letter) { return (letter >= u'㐀' && letter <= u'鿿') || letter == u'々'; };
    const auto isHiragana = [](QChar letter) { return letter >= u'ぁ' && letter <= u'ゖ'; };
    QString whole;
    qsizetype read = 0;
    const auto keepTogether = [&](qsizetype next) { // with what is before it
        whole += QStringView(text).sliced(read, next - read);
        whole += u'\u2060';
        read = next;
    };
    for (qsizetype at = 0; at < text.size();) {
        const bool inKatakana = isKatakana(text[at]);
        qsizetype end = at + 1;
        if (text[at] == u'<') { // a link leads to what it names
            end = std::max(end, text.indexOf(u'>', at));
        } else if (inKatakana || isCharacter(text[at])) {
            while (end < text.size() && (inKatakana ? isKatakana(text[end]) : isCharacter(text[end]))) ++end;
            for (qsizetype next = at + 1; next < end; ++next) {
                const bool isPair = end - at > 4 && next - at > 1 && (end - next) % 2 == 0;
                if (inKatakana || !isPair) keepTogether(next);
            }
            if (!inKatakana) {
                qsizetype behind = end;
                while (behind < text.size() && isHiragana(text[behind])) ++behind;
                if (behind > end + 5) behind = end + 1; // several words
                for (; end < behind; ++end) keepTogether(end);
            }
        }
        at = end;
    }
    if (whole.isEmpty()) return text;
    return whole += QStringView(text).sliced(read);
}

// French has a space before these marks and within « », where no line may break. Only colons between a name and its
// value lack it, as in every language, so it is added there. Tags stay as they are.
static QString WithFrenchSpaces(QString text) {
    if (Localization::CurrentLanguage().code != "fr") return text;
    static const QRegularExpression place(
        "<[^<>]*>(*SKIP)(*FAIL)| (?=[:;!?»])|(?<=«) |(?<=[^\\s\\xA0])(?=:(\\s|&nbsp;|</|$))");
    return text.replace(place, QString(QChar::Nbsp));
}

// Turkish has the percent sign before the number: +%5. In names and web addresses, it isn't one: G%C3%BC.
static QString WithTurkishPercents(QString text) {
    if (Localization::CurrentLanguage().code != "tr") return text;
    static const QRegularExpression percent("<[^<>]*>(*SKIP)(*FAIL)|(?<![%\\w.,])(\\d[\\d.,]*) ?%(?!\\w)");
    return text.replace(percent, "%\\1");
}

// In an Arabic text, a sign would move behind its number and the two numbers of "4 / 5" would change places, or parts
// of two times. Marks that keep them apart from the words prevent it. Others keep the brackets around an alliance's
// short name from turning away from it, and "UTC" from turning the date behind it. Tags stay as they are.
static QString WithArabicMarks(QString text, bool isMarkup) {
    if (!Utils::HasArabicGlyphs(text)) return text;
    static const QRegularExpression numbers("<[^<>]*>(*SKIP)(*FAIL)"
                                            "|((?<![\\w.,])(?:\\+ ?|[-−])\\d[\\d.,]*[%kMB]?"
                                            "|\\d\\d:\\d\\d-\\d\\d:\\d\\d"
                                            "|\\d[\\d.,]*(?::\\d\\d)*[kMB]? / \\d[\\d.,]*(?::\\d\\d)*[kMB]?)");
    static const QRegularExpression plainName("(<\\w+>)"), escapedName("(&lt;\\w+&gt;)");
    return text.replace(numbers, "\u2068\\1\u2069")
        .replace(isMarkup ? escapedName : plainName, "\u200E\\1\u200E")
        .replace("UTC", "\u200FUTC\u200F");
}

// Players can pile up marks on a letter, which then cover the lines above, and insert characters that turn the reading
// direction of all that follows. No language needs more than five marks above or below one letter.
static QString WithoutTricks(QString text) {
    int marks = 0;
    return text.removeIf([&marks](QChar c) {
        if (c.category() != QChar::Other_Format) // behind an invisible joiner, marks go on piling up
            marks = c.category() == QChar::Mark_NonSpacing ? marks + 1 : 0;
        return marks > 5 || (c >= u'\u202A' && c <= u'\u202E') || c == u'\u2066' || c == u'\u2067';
    });
}

static void Draw(Label &label) {
    // In markup, Qt treats this character like a normal space, unless it is written as "&nbsp;".
    static const QRegularExpression nbsp("<[^<>]*>(*SKIP)(*FAIL)|\\xA0");
    const bool isPlain = std::ranges::all_of(label.text(), [](QChar letter) { return letter < u'\u0300'; });
    QString text = label.text();
    if (!isPlain) text = WithArabicMarks(WithWholeWords(WithoutTricks(text)), label.markup());
    text = WithTurkishPercents(WithFrenchSpaces(text));
    if (label.markup()) text.replace(nbsp, "&nbsp;");
    label.QQuickText::setText(text);
}

void Label::setText(const QString &text) {
    constexpr qsizetype longest = 5000;
    QString shown = Utils::WithoutIdleIsolation(text.size() > longest ? text.left(longest) + u'…' : text);
    Theme::loadFontsFor(shown);
    const QString before = std::exchange(text_, std::move(shown));
    Draw(*this);
    if (text_ != before) emit wordsChanged();
}

void Label::setTone(Tone tone) {
    static const QColor colours[] = {Theme::ink,     Theme::softInk,    Theme::ready,
                                     Theme::missing, Theme::light,      Theme::softLight,
                                     Theme::gold,    Theme::lightReady, Theme::lightMissing};
    // While the label is created its properties come in any order.
    if (isComponentComplete() || !coloured_) QQuickText::setColor(colours[tone]);
    if (tone == tone_) return;
    tone_ = tone;
    emit toneChanged();
}

void Label::setColor(const QColor &color) {
    coloured_ = true;
    QQuickText::setColor(color);
}

void Label::setEdged(bool edged) {
    if (edged == this->edged()) return;
    setStyle(edged ? Outline : Normal);
    setStyleColor(QColor(Theme::edge.rgb())); // opaque
    emit edgedChanged();
}

void Label::setMarkup(bool markup) {
    if (markup == this->markup()) return;
    setTextFormat(markup ? StyledText : PlainText);
    Draw(*this);
    emit markupChanged();
}

void Label::setOpensLinks(bool opens) {
    if (opens == opensLinks_) return;
    opensLinks_ = opens;
    if (opens)
        connect(this, &QQuickText::linkActivated, this, [](const QString &link) { linkTapped(link); });
    else
        disconnect(this, &QQuickText::linkActivated, this, nullptr);
    emit opensLinksChanged();
}

// A list passes a short tap on late. Only the global position of its end is right then, but the text looks for the link
// at the local one.
void Label::mouseReleaseEvent(QMouseEvent *event) {
    const QPointF place = event->globalPosition();
    QMouseEvent end(event->type(), mapFromGlobal(place), event->scenePosition(), place, event->button(),
                    event->buttons(), event->modifiers());
    QQuickText::mouseReleaseEvent(&end);
    event->setAccepted(end.isAccepted());
}

// As in Control: hidden texts needn't be drawn.
QSGNode *Label::updatePaintNode(QSGNode *old, UpdatePaintNodeData *data) {
    return isVisible() ? QQuickText::updatePaintNode(old, data) : old;
}

void Label::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemVisibleHasChanged && data.boolValue) update();
    QQuickText::itemChange(change, data);
}

QString Label::Marked(const QString &text) {
    static const QRegularExpression mark("<(/?[biu]|br|/link|/color|link=[^<>\"]+|color=#?\\w+)>");
    QString markup;
    qsizetype read = 0;
    const auto take = [&](qsizetype end) {
        markup += text.mid(read, end - read).toHtmlEscaped().replace('\n', "<br>");
    };
    for (auto marks = mark.globalMatch(text); marks.hasNext();) {
        const QRegularExpressionMatch found = marks.next();
        take(found.capturedStart());
        read = found.capturedEnd();
        const QString tag = found.captured(1), value = tag.section('=', 1);
        markup += tag.startsWith("link=")    ? "<a href=\"" + value + "\">"
                  : tag.startsWith("color=") ? "<font color=\"" + value + "\">"
                  : tag == "/link"           ? "</a>"
                  : tag == "/color"          ? "</font>"
                                             : found.captured();
    }
    take(text.size());
    return markup;
}

QString Label::Marked(const QString &text, const std::vector<Words> &words) {
    QString markup = Marked(text);
    for (qsizetype at = 0; at < markup.size(); ++at) {
        const auto found = std::find_if(words.begin(), words.end(), [&](const Words &one) {
            return !one.placeholder.isEmpty() && QStringView(markup).sliced(at).startsWith(one.placeholder);
        });
        if (found == words.end()) continue;
        QString filling = found->text.toHtmlEscaped().replace('\n', "<br>");
        const QStringView before = QStringView(markup).first(at);
        if (before.lastIndexOf(u'<') <= before.lastIndexOf(u'>')) filling = Utils::Isolated(filling); // not in a link
        if (!found->mark.isEmpty())
            filling = Marked("<" + found->mark + ">") + filling + Marked("</" + found->mark.section('=', 0, 0) + ">");
        markup.replace(at, found->placeholder.size(), filling);
        at += filling.size() - 1;
    }
    return Utils::WithoutIdleIsolation(markup);
}

#include "moc_Label.cpp"
