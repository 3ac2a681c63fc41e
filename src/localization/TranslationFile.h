// A translation file in memory: every term's text, a column per language. It is what a translator edits as a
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

    // Gives nothing when the first row is not that of a translation file; throws when the file is damaged.
    static std::optional<TranslationFile> Read(QByteArray content);
    // A file that is known to be sound. The rows are where each begins, in the order of their terms.
    TranslationFile(QByteArray content, std::span<const quint32> rows);

    const std::vector<Language> &Languages() const { return languages_; }
    QStringList Terms() const;
    QString TermIn(int row) const { return QString::fromUtf8(TermAt(rows_[row]).name); }
    // Where the language lacks the term's text, that of a language with the same base code stands in, then that of any
    // other. Null for a term without any text, and for one that does not exist.
    QString Text(const QString &term, int language) const;

  private:
    // A row is taken apart only when one of its texts is wanted: most never are.
    struct Term {
        QByteArray name;
        bool isForTouch; // has the words for touch screens, which go first
    };
    using Rows = std::span<const quint32>;
    Term TermAt(quint32 row) const;
    QByteArrayView CellIn(Rows rows, bool isForTouch, int column) const;

    QByteArray content_;
    std::vector<int> columns_; // the column of each language
    std::vector<Language> languages_;
    std::vector<quint32> rows_; // in the order of their terms, the latest of the same one last
};
