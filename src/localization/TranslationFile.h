// A translation file in memory: the text of every term, with one column per language. Translators edit it as a
// spreadsheet: comma-separated UTF-8 text whose first row reads "Key,Desc,English [en],Spanish [es]" and so on.
#pragma once
#include <QByteArray>
#include <QStringList>
#include <optional>
#include <span>
#include <vector>

class TranslationFile {
  public:
    struct Language {
        QString name, code;
        bool enabled = true;
    };

    // Returns no value if the first row is not that of a translation file; throws if the file is damaged.
    static std::optional<TranslationFile> Read(QByteArray content);
    // For a file that is known to be valid. `rows` are the offsets of its rows, sorted by term.
    TranslationFile(QByteArray content, std::span<const quint32> rows);

    const std::vector<Language> &Languages() const { return languages_; }
    QStringList Terms() const;
    QString TermIn(int row) const { return QString::fromUtf8(TermAt(rows_[row]).name); }
    // If the language lacks the text, falls back to a language with the same base code, then to any other. Null if the
    // term has no text at all or doesn't exist.
    QString Text(const QString &term, int language) const;

  private:
    // Rows are only parsed when one of their texts is needed: most never are.
    struct Term {
        QByteArray name;
        bool isForTouch; // has the text for touch screens, which is preferred
    };
    using Rows = std::span<const quint32>;
    Term TermAt(quint32 row) const;
    QByteArrayView CellIn(Rows rows, bool isForTouch, int column) const;

    QByteArray content_;
    std::vector<int> columns_; // the column of each language
    std::vector<Language> languages_;
    std::vector<quint32> rows_; // offsets, sorted by term; for duplicate terms, the latest row comes last
};
