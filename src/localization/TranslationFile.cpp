#include "localization/TranslationFile.h"
#include <QLocale>
#include <algorithm>
#include <cstring>
#include <ranges>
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

// Returns `end` if there is none.
const char *FindIn(const char *begin, const char *end, char wanted) {
    const void *const found = std::memchr(begin, wanted, static_cast<std::size_t>(end - begin));
    return found ? static_cast<const char *>(found) : end;
}

// Removes the first cell from the row and returns it. After the last cell, the row is null.
QByteArrayView TakeCell(QByteArrayView &row) {
    qsizetype end = 0;
    for (bool isQuoted = false; end < row.size() && (isQuoted || (row[end] != ',' && row[end] != '\n')); ++end)
        if (row[end] == '"') isQuoted = !isQuoted;
    const QByteArrayView cell = row.first(end);
    row = end < row.size() && row[end] == ',' ? row.sliced(end + 1) : QByteArrayView();
    return cell;
}

// A doubled quote stands for one quote, and quotes around the whole cell are removed.
QString TextOf(QByteArrayView cell) {
    QString text = QString::fromUtf8(cell);
    if (!cell.contains('"')) return text;
    text.replace("\"\"", "\"");
    return text.size() > 1 && text.startsWith('"') && text.endsWith('"') ? text.mid(1, text.size() - 2) : text;
}

} // namespace

std::optional<TranslationFile> TranslationFile::Read(QByteArray content) {
    QByteArrayView header(content);
    if (!TextOf(TakeCell(header)).contains("Key", Qt::CaseInsensitive) || header.isNull()) return {};
    TranslationFile file(std::move(content), {});
    std::vector<std::pair<QByteArray, quint32>> terms;
    const char *const start = file.content_.constData(), *const end = start + file.content_.size();
    for (const char *at = start, *quote = FindIn(start, end, '"'); at < end;) {
        const auto row = static_cast<quint32>(at - start);
        if (row > 0) terms.emplace_back(file.TermAt(row).name, row);
        const char *rowEnd = FindIn(at, end, '\n');
        while (quote < rowEnd) {
            const char *const closing = FindIn(quote + 1, end, '"');
            if (closing == end) throw std::runtime_error("the translation file ends within a quoted text");
            // A line break inside quotes belongs to the text.
            if (closing > rowEnd) rowEnd = FindIn(closing, end, '\n');
            quote = FindIn(closing + 1, end, '"');
        }
        at = rowEnd + 1;
    }
    std::ranges::sort(terms);
    for (const auto &[name, row] : terms)
        if (!name.isEmpty()) file.rows_.push_back(row);
    return file;
}

TranslationFile::TranslationFile(QByteArray content, std::span<const quint32> rows)
    : content_(std::move(content))
    , rows_(rows.begin(), rows.end()) {
    std::vector<QByteArrayView> header;
    for (QByteArrayView row(content_); !row.isNull();) header.push_back(TakeCell(row));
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

TranslationFile::Term TranslationFile::TermAt(quint32 row) const {
    QByteArrayView cells = QByteArrayView(content_).sliced(row);
    const auto isPlain = [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
    };
    const auto end = std::ranges::find_if_not(cells, isPlain);
    if (end != cells.end() && *end == ',') return {QByteArray::fromRawData(cells.data(), end - cells.begin()), false};
    const QString key = NormalizedKey(TextOf(TakeCell(cells)));
    const auto bracket = key.lastIndexOf('[');
    if (bracket <= 0 || !key.endsWith(']')) return {key.toUtf8(), false};
    // "Term[Touch]" has the text for touch screens, which this client shows.
    const bool isForTouch = key.mid(bracket + 1).compare("touch]", Qt::CaseInsensitive) == 0;
    return {isForTouch ? key.first(bracket).toUtf8() : QByteArray(), isForTouch};
}

QStringList TranslationFile::Terms() const {
    QStringList terms;
    for (int row = 0; row < static_cast<int>(rows_.size()); ++row) terms.append(TermIn(row));
    terms.removeDuplicates();
    return terms;
}

QByteArrayView TranslationFile::CellIn(Rows rows, bool isForTouch, int column) const {
    for (const quint32 row : std::views::reverse(rows)) {
        if (TermAt(row).isForTouch != isForTouch) continue;
        QByteArrayView cells = QByteArrayView(content_).sliced(row);
        for (int i = 0; i < column && !cells.isNull(); ++i) TakeCell(cells);
        const QByteArrayView cell = cells.isNull() ? cells : TakeCell(cells);
        if (cell == "-" || cell == "\"-\"") return {};
        if (!cell.isEmpty()) return cell;
    }
    return {};
}

QString TranslationFile::Text(const QString &term, int language) const {
    const auto rows = std::ranges::equal_range(rows_, term.toUtf8(), {}, [&](quint32 row) { return TermAt(row).name; });
    const auto find = [&](int i) {
        const QByteArrayView cell = CellIn(rows, true, columns_[i]);
        return cell.isEmpty() ? CellIn(rows, false, columns_[i]) : cell;
    };
    QByteArrayView cell = find(language);
    for (const bool isOfSameBase : {true, false})
        for (int i = 0; cell.isEmpty() && i < static_cast<int>(languages_.size()); ++i)
            if (i != language && (BaseOf(languages_[i].code) == BaseOf(languages_[language].code)) == isOfSameBase)
                cell = find(i);
    if (cell.isEmpty()) return {};
    const QString text = TextOf(cell);
    return text == "---" ? QString("") : text; // deliberately empty in this language
}
