#include "core/utils/Text.h"
#include <QRegularExpression>
#include <QTextBoundaryFinder>
#include <algorithm>

namespace {

bool IsAsciiLetterOrDigit(QChar c) {
    return (c >= u'a' && c <= u'z') || (c >= u'A' && c <= u'Z') || (c >= u'0' && c <= u'9');
}

bool IsSpace(QChar c) { return c.isSpace(); }

} // namespace

namespace Utils {

// QLocale::toUpper knows this rule only if Qt is built with ICU, which it isn't on Android.
QString ToUpper(QString text, QLocale::Language language) {
    if (language == QLocale::Turkish) text.replace(u'i', u'İ');
    return text.toUpper();
}

QString UppercaseFirst(const QString &text) {
    return text.isEmpty() ? QString("") : StringExtensions::FirstCharToUpper(text);
}

QString FormatCamelCaseStrings(const QString &text, bool firstLetterUpperCase) {
    QString words;
    for (qsizetype i = 0; i < text.size(); ++i) {
        const QChar c = text[i];
        const bool inWord = i > 0 && (text[i - 1].isLetterOrNumber() || text[i - 1] == '_');
        if (inWord && c >= u'A' && c <= u'Z') {
            words += ' ';
            words += c.toLower();
        } else {
            words += c;
        }
    }
    if (firstLetterUpperCase && !words.isEmpty() && words[0] >= u'a' && words[0] <= u'z') words[0] = words[0].toUpper();
    return words;
}

bool IsEmailValid(const QString &email) {
    static const QRegularExpression address(R"([-0-9a-zA-Z.+_]+@[-0-9a-zA-Z.+_]+\.[a-zA-Z]{2,4})");
    return address.match(email).hasMatch();
}

bool IsAlphaNumberic(const QString &text) {
    return std::all_of(text.begin(), text.end(),
                       [](QChar c) { return IsAsciiLetterOrDigit(c) || c == '_' || c == ' '; });
}

bool ContainsSymbols(const QString &text) {
    return !std::all_of(text.begin(), text.end(), [](QChar c) { return IsAsciiLetterOrDigit(c) || c.isSpace(); });
}

bool IsEmptyOrWhiteSpace(const QString &text) { return std::all_of(text.begin(), text.end(), IsSpace); }

QString RemoveWhiteSpaces(const QString &text) { return QString(text).removeIf(IsSpace); }

QString GetNumbers(const QString &text) {
    return QString(text).removeIf([](QChar sign) { return !sign.isDigit(); });
}

QString FindIdInString(const QString &text) {
    static const QRegularExpression id(R"((?<=id=)\d+)");
    const auto match = id.match(text);
    return match.hasMatch() ? match.captured() : QString("0");
}

QString WithAsciiSigns(QString text) {
    for (QChar &c : text)
        if (c >= u'！' && c <= u'～')
            c = QChar(c.unicode() - u'！' + u'!');
        else if (c.isDigit())
            c = QChar('0' + c.digitValue());
    return text;
}

bool HasArabicGlyphs(const QString &text) {
    constexpr std::pair<char16_t, char16_t> ranges[] = {
        {0x0600, 0x06FF}, {0x0750, 0x077F}, {0xFB50, 0xFC3F}, {0xFE70, 0xFEFC}};
    return std::any_of(text.begin(), text.end(), [&](QChar c) {
        return std::any_of(std::begin(ranges), std::end(ranges),
                           [c](auto range) { return c >= range.first && c <= range.second; });
    });
}

constexpr QChar isolate(0x2068), endOfIsolate(0x2069);

QString Isolated(const QString &name) { return isolate + name + endOfIsolate; }

QString WithoutIdleIsolation(QString text) {
    if (!text.contains(isolate)) return text;
    const bool isMixed = std::any_of(text.begin(), text.end(), [](QChar letter) {
        return letter.direction() == QChar::DirAL || letter.direction() == QChar::DirR;
    });
    return isMixed ? text : WithoutIsolation(std::move(text));
}

QString WithoutIsolation(QString text) { return text.remove(isolate).remove(endOfIsolate); }

QString GetRTLFixedReplaceString(const QString &origStr, const QString &insertToken, const QString &strToInsert) {
    const bool mixed = HasArabicGlyphs(origStr) || HasArabicGlyphs(strToInsert);
    return QString(origStr).replace(insertToken, mixed ? Isolated(strToInsert) : strToInsert);
}

} // namespace Utils

namespace StringExtensions {

QString FirstCharToUpper(const QString &text) {
    QString changed = text;
    if (!text.isEmpty()) changed[0] = text[0].toUpper();
    return changed;
}

QString FirstCharToLower(const QString &text) {
    QString changed = text;
    if (!text.isEmpty()) changed[0] = text[0].toLower();
    return changed;
}

QString UnicodeSafeSubstring(const QString &text, qsizetype startIndex, qsizetype length) {
    if (startIndex < 0 || startIndex > text.size() || length <= 0) return "";
    const QStringView rest = QStringView(text).sliced(startIndex);
    QTextBoundaryFinder characters(QTextBoundaryFinder::Grapheme, rest.data(), rest.size());
    qsizetype begin = 0, end = 0;
    for (qsizetype next; (next = characters.toNextBoundary()) > 0; end = next) {
        // The rest of a character that begins before startIndex
        if (begin == end && (rest[end].isLowSurrogate() || rest[end].isMark()))
            begin = next;
        else if (next - begin > length)
            break;
    }
    if (end > begin && rest[end - 1].isHighSurrogate()) --end; // behind Hindi letters, Qt halves emoji
    return rest.sliced(begin, end - begin).toString();
}

QString ToTimeFormat(float seconds) {
    const int whole = static_cast<int>(seconds);
    return QString::asprintf("%02d : %02d", whole / 60, whole % 60);
}

QString ToMicroTimeFormat(float seconds) {
    return QString::asprintf("%02d : %03d", static_cast<int>(seconds) % 60, static_cast<int>(seconds * 1000) % 1000);
}

} // namespace StringExtensions

namespace qorn::StringExtensions {
QString FirstCharToUpper(const QString &text) {
    return text.isEmpty() ? QString("") : Utils::ToUpper(text.left(1), QLocale().language()) + text.mid(1);
}
} // namespace qorn::StringExtensions
