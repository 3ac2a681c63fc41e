#include "localization/TranslationFile.h"
#include <QLocale>
#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace {

QString CodeOfLanguage(const QString &name) {
    for (int i = QLocale::C + 1; i <= QLocale::LastLanguage; ++i) {
        const auto language = static_cast<QLocale::Language>(i);
        if (QLocale::languageToString(language) == name) return QLocale::languageToCode(language);
    }
    return {};
}

QString NormalizedKey(QString key) {
    key = key.replace('\\', '/').trimmed();
    return key.startsWith("Default/") ? key.mid(8) : key;
}

QStringView BaseOf(const QString &code) { return QStringView(code).left(code.indexOf('-')); }

// The end when there is none.
const char *FindIn(const char *begin, const char *end, char wanted) {
    const void *const found = std::memchr(begin, wanted, static_cast<std::size_t>(end - begin));
    return found ? static_cast<const char *>(found) : end;
}

// The cell that begins there; the place moves on behind its comma, and beyond the row after the last one.
QByteArrayView TakeCell(QByteArrayView row, qsizetype &at) {
    const qsizetype begin = at;
    bool isQuoted = false;
    for (; at < row.size() && (isQuoted || row[at] != ','); ++at)
        if (row[at] == '"') isQuoted = !isQuoted;
    return row.sliced(begin, at++ - begin);
}

// Any pair of quotes is one quote, and quotes around the whole cell do not belong to it.
QString TextOf(QByteArrayView cell) {
    QString text = QString::fromUtf8(cell);
    if (!cell.contains('"')) return text;
    text.replace("\"\"", "\"");
    return text.size() > 1 && text.startsWith('"') && text.endsWith('"') ? text.mid(1, text.size() - 2) : text;
}

} // namespace

std::optional<TranslationFile> TranslationFile::Read(QByteArray content) {
    TranslationFile file;
    file.content_ = std::move(content);
    const char *const start = file.content_.constData(), *const end = start + file.content_.size();
    for (const char *at = start; at < end;) {
        // A line break inside of quotes belongs to the text.
        const char *rowEnd = at;
        for (std::ptrdiff_t quotes = 0;; ++rowEnd) {
            const char *const next = FindIn(rowEnd, end, '\n');
            for (const char *quote = rowEnd; (quote = FindIn(quote, next, '"')) < next; ++quote) ++quotes;
            rowEnd = next;
            if (quotes % 2 == 0) break;
            if (rowEnd == end) throw std::runtime_error("the translation file ends within a quoted text");
        }
        file.rows_.push_back({static_cast<quint32>(at - start), static_cast<quint32>(rowEnd - at), -1});
        at = rowEnd + 1;
        if (file.rows_.size() > 1) {
            file.ReadTerm(static_cast<int>(file.rows_.size()) - 1);
            continue;
        }
        const QByteArrayView header = file.BytesOf(file.rows_[0]);
        qsizetype behindKey = 0;
        const QString key = TextOf(TakeCell(header, behindKey));
        if (behindKey > header.size() || !key.contains("Key", Qt::CaseInsensitive)) return {};
        file.ReadLanguages(header);
    }
    if (file.rows_.empty()) return {};
    return file;
}

void TranslationFile::ReadLanguages(QByteArrayView row) {
    std::vector<QByteArrayView> header;
    for (qsizetype at = 0; at <= row.size();) header.push_back(TakeCell(row, at));
    std::size_t first = 1;
    for (std::size_t i = 1; i <= 2 && i + 1 < header.size(); ++i) {
        const QString name = TextOf(header[i]);
        if (name.contains("Type", Qt::CaseInsensitive) || name.contains("Desc", Qt::CaseInsensitive)) first = i + 1;
    }
    for (std::size_t i = first; i < header.size(); ++i) {
        QString name = TextOf(header[i]).trimmed();
        if (name.isEmpty()) continue;
        Language language;
        if (name.startsWith('$')) {
            language.enabled = false;
            name.remove(0, 1);
        }
        const auto bracket = name.indexOf('[');
        language.name = name.left(bracket).trimmed();
        language.code = bracket < 0 ? CodeOfLanguage(language.name)
                                    : name.mid(bracket + 1, name.indexOf(']', bracket) - bracket - 1).trimmed();
        languages_.push_back(language);
        columns_.push_back(static_cast<int>(i));
    }
}

void TranslationFile::ReadTerm(int row) {
    qsizetype behindKey = 0;
    const QByteArrayView cell = TakeCell(BytesOf(rows_[row]), behindKey);
    const auto isPlain = [](char c) {
        return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9');
    };
    if (!cell.isEmpty() && std::ranges::all_of(cell, isPlain)) {
        Place &place = terms_[QByteArray::fromRawData(cell.data(), cell.size())];
        rows_[row].earlier = std::exchange(place.row, row);
        return;
    }
    QString key = NormalizedKey(TextOf(cell));
    bool isForTouch = false;
    // "Term[Touch]" holds the words for touch screens, which are the ones that this client shows.
    if (const auto bracket = key.lastIndexOf('['); bracket > 0 && key.endsWith(']')) {
        if (key.mid(bracket + 1).compare("touch]", Qt::CaseInsensitive) != 0) return;
        key.truncate(bracket);
        isForTouch = true;
    }
    if (key.isEmpty()) return;
    Place &place = terms_[key.toUtf8()];
    rows_[row].earlier = std::exchange(isForTouch ? place.touchRow : place.row, row);
}

QStringList TranslationFile::Terms() const {
    QStringList terms;
    for (const QByteArray &term : terms_.keys()) terms.append(QString::fromUtf8(term));
    return terms;
}

QByteArrayView TranslationFile::CellIn(int row, int column) const {
    for (; row >= 0; row = rows_[row].earlier) {
        const QByteArrayView bytes = BytesOf(rows_[row]);
        qsizetype at = 0;
        for (int i = 0; i < column && at <= bytes.size(); ++i) TakeCell(bytes, at);
        const QByteArrayView cell = at <= bytes.size() ? TakeCell(bytes, at) : QByteArrayView();
        if (cell == "-" || cell == "\"-\"") return {};
        if (!cell.isEmpty()) return cell;
    }
    return {};
}

QString TranslationFile::Text(const QString &term, int language) const {
    const auto place = terms_.constFind(term.toUtf8());
    if (place == terms_.cend()) return {};
    const auto find = [&](int i) {
        const QByteArrayView cell = CellIn(place->touchRow, columns_[i]);
        return cell.isEmpty() ? CellIn(place->row, columns_[i]) : cell;
    };
    QByteArrayView cell = find(language);
    for (const bool isOfSameBase : {true, false})
        for (int i = 0; cell.isEmpty() && i < static_cast<int>(languages_.size()); ++i)
            if (i != language && (BaseOf(languages_[i].code) == BaseOf(languages_[language].code)) == isOfSameBase)
                cell = find(i);
    if (cell.isEmpty()) return {};
    const QString text = TextOf(cell);
    return text == "---" ? QString("") : text; // deliberately without words in this language
}
