#include "localization/Typography.h"
#include "core/utils/Text.h"
#include "localization/Localization.h"
#include <QRegularExpression>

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
            if (at > 0 && text[at - 1].isDigit()) keepTogether(at); // 1週間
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

static const QString number = "\\d(?:[.,'’\\xA0\\x{202F}]?\\d)*"; // with the separators of any device

// Turkish has the percent sign before the number: +%5. In names and web addresses, it isn't one: G%C3%BC.
static QString WithTurkishPercents(QString text) {
    if (Localization::CurrentLanguage().code != "tr") return text;
    static const QRegularExpression percent(QString("<[^<>]*>(*SKIP)(*FAIL)|(?<![%\\w.,])(%1) ?%(?!\\w)").arg(number));
    return text.replace(percent, "%\\1");
}

// In an Arabic text, a sign would move behind its number and the two numbers of "4 / 5" would change places, or parts
// of two times. Marks that keep them apart from the words prevent it. Others keep the brackets around an alliance's
// short name from turning away from it, and "UTC" from turning the date behind it. Tags stay as they are.
static QString WithArabicMarks(QString text, bool isMarkup) {
    if (!Utils::HasArabicGlyphs(text)) return text;
    static const QRegularExpression numbers(QString("<[^<>]*>(*SKIP)(*FAIL)"
                                                    "|((?<![\\w.,])(?:\\+ ?|[-−])%1[%kMB]?"
                                                    "|(?<![\\w.,])%1 ?%|#\\d+(?::\\d+)+"
                                                    "|\\d\\d:\\d\\d-\\d\\d:\\d\\d"
                                                    "|%1(?::\\d\\d)*[kMB]? / %1(?::\\d\\d)*[kMB]?"
                                                    "|\\d+(?:['’]\\d+)+)")
                                                .arg(number));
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

QString Localization::Typeset(QString text, bool isMarkup) {
    const bool isPlain = std::ranges::all_of(text, [](QChar letter) { return letter < u'\u0300'; });
    if (!isPlain) text = WithArabicMarks(WithWholeWords(WithoutTricks(text)), isMarkup);
    return WithTurkishPercents(WithFrenchSpaces(text));
}
