#include "localization/TranslationFile.h"
#include <QLocale>
#include <algorithm>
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

} // namespace

std::optional<TranslationFile> TranslationFile::Read(QByteArray content) {
    TranslationFile file;
    file.content_ = std::move(content);
    const char *const start = file.content_.constData(), *const end = start + file.content_.size();
    QHash<QString, int> touchVariants;
    std::vector<Cell> row;
    bool header = true;
    for (const char *at = start; at < end;) {
        row.clear();
        for (bool more = true; more;) {
            const char *const cell = at;
            bool quoted = false;
            for (; at < end && (quoted || (*at != ',' && *at != '\n')); ++at)
                if (*at == '"') quoted = !quoted;
            if (quoted) throw std::runtime_error("the translation file ends within a quoted text");
            row.push_back({static_cast<quint32>(cell - start), static_cast<quint32>(at - cell)});
            more = at < end && *at == ',';
            if (at < end) ++at;
        }
        if (header) {
            if (row.size() < 2 || !file.TextOf(row[0]).contains("Key", Qt::CaseInsensitive)) return {};
            file.ReadLanguages(row);
            header = false;
        } else {
            file.ReadTerm(row, touchVariants);
        }
    }
    if (header) return {};
    for (auto variant = touchVariants.cbegin(); variant != touchVariants.cend(); ++variant) {
        const int term = file.AddTerm(variant.key(), file.terms_);
        for (std::size_t i = 0; i < file.languages_.size(); ++i)
            if (const Cell cell = file.cells_[variant.value() * file.languages_.size() + i]; cell.length)
                file.cells_[term * file.languages_.size() + i] = cell;
    }
    return file;
}

// Any pair of quotes is one quote, and quotes around the whole cell do not belong to it.
QString TranslationFile::TextOf(Cell cell) const {
    const auto bytes = QByteArrayView(content_).sliced(cell.begin, cell.length);
    QString text = QString::fromUtf8(bytes);
    if (!bytes.contains('"')) return text;
    text.replace("\"\"", "\"");
    return text.size() > 1 && text.startsWith('"') && text.endsWith('"') ? text.mid(1, text.size() - 2) : text;
}

void TranslationFile::ReadLanguages(const std::vector<Cell> &header) {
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

int TranslationFile::AddTerm(const QString &key, QHash<QString, int> &terms) {
    const auto known = terms.constFind(key);
    if (known != terms.cend()) return *known;
    const int next = static_cast<int>(cells_.size() / std::max<std::size_t>(languages_.size(), 1));
    cells_.resize(cells_.size() + languages_.size());
    terms.insert(key, next);
    return next;
}

void TranslationFile::ReadTerm(const std::vector<Cell> &row, QHash<QString, int> &touchVariants) {
    QString key = NormalizedKey(TextOf(row[0]));
    auto *terms = &terms_;
    // "Term[Touch]" holds the words for touch screens, which are the ones that this client shows.
    if (const auto bracket = key.lastIndexOf('['); bracket > 0 && key.endsWith(']')) {
        if (key.mid(bracket + 1).compare("touch]", Qt::CaseInsensitive) != 0) return;
        key.truncate(bracket);
        terms = &touchVariants;
    }
    if (key.isEmpty()) return;
    const std::size_t first = AddTerm(key, *terms) * languages_.size();
    for (std::size_t i = 0; i < columns_.size(); ++i) {
        if (static_cast<std::size_t>(columns_[i]) >= row.size()) break;
        const Cell cell = row[columns_[i]];
        if (!cell.length) continue;
        const auto bytes = QByteArrayView(content_).sliced(cell.begin, cell.length);
        cells_[first + i] = bytes == "-" || bytes == "\"-\"" ? Cell() : cell;
    }
}

std::vector<QString> TranslationFile::TextsIn(int language) const {
    const int count = static_cast<int>(languages_.size());
    std::vector<int> order;
    for (int i = 0; i < count; ++i) order.push_back(i);
    const auto rank = [&](int i) {
        return i == language ? 0 : BaseOf(languages_[i].code) == BaseOf(languages_[language].code) ? 1 : 2;
    };
    std::stable_sort(order.begin(), order.end(), [&](int a, int b) { return rank(a) < rank(b); });

    std::vector<QString> texts(count ? cells_.size() / count : 0);
    for (std::size_t term = 0; term < texts.size(); ++term)
        for (int i : order) {
            const Cell cell = cells_[term * count + i];
            if (!cell.length) continue;
            texts[term] = TextOf(cell);
            if (texts[term] == "---") texts[term] = ""; // deliberately without words in this language
            break;
        }
    return texts;
}
