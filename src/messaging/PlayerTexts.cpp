#include "messaging/PlayerTexts.h"
#include "core/utils/Text.h"
#include "state/Kingdoms.h"
#include <QRegularExpression>
#include <algorithm>

namespace PlayerTexts {

QString WithoutTildes(QString words) {
    static const QRegularExpression pasted("~(#\\d{1,7}:\\d{1,3}:\\d{1,4})~");
    return words.replace(pasted, "\\1");
}

QString Marked(QString words) {
    static const QRegularExpression blankLines("\n(\\h*\n){3,}");
    // Chinese keyboards write wide signs. A wide colon behind a place belongs to the sentence, as in "：8点".
    static const QRegularExpression typed("[#＃](\\d{1,7})[:：](\\d{1,3})[:：](\\d{1,4})(?!:?\\d)",
                                          QRegularExpression::UseUnicodePropertiesOption);
    words = WithoutTildes(std::move(words)).replace(blankLines, "\n\n\n");
    QString markup;
    qsizetype read = 0;
    const auto take = [&](qsizetype end) { // markup joins blanks
        markup += words.mid(read, end - read).toHtmlEscaped().replace("  ", " &nbsp;").replace('\n', "<br>");
        read = end;
    };
    constexpr qsizetype most = 4000; // labels end after 5000 characters of markup; places behind it stay plain text
    for (auto places = typed.globalMatch(words); places.hasNext() && markup.size() < most;) {
        const QRegularExpressionMatch found = places.next();
        const auto number = [&found](int part) { return Utils::WithAsciiSigns(found.captured(part)); };
        const QString kingdom = number(1), x = number(2), y = number(3);
        if (Game::m_Kingdoms.GetRealKingdomId(kingdom.toInt()) < 0
            || !KingdomsHandler::IsInKingdom({x.toInt(), y.toInt()}))
            continue;
        take(found.capturedStart());
        markup += QString("<a href=\"openMap?kingdom=%1&x=%2&y=%3\">").arg(kingdom, x, y);
        take(found.capturedEnd());
        markup += "</a>";
    }
    take(words.size());
    return markup;
}

QString WithoutCodes(QString words) {
    static const QRegularExpression code("\\[(-|/?(b|i|u|s|c|sub|sup|url)|url=[^\\]]*|[0-9a-f]{6}|[0-9a-f]{8})\\]",
                                         QRegularExpression::CaseInsensitiveOption);
    return words.remove(code);
}

QString ToSend(const QString &typed) { return WithoutCodes(typed).trimmed(); }

bool IsNothing(const QString &words) {
    const QString left = WithoutCodes(words);
    return std::ranges::all_of(left, [](QChar c) { return c.isSpace() || c.category() == QChar::Other_Format; });
}

} // namespace PlayerTexts
