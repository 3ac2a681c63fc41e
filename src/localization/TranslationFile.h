// A translation file in memory: every term's text, a column per language. It is what a translator edits as a
// spreadsheet: comma-separated UTF-8 text whose first row reads "Key,Desc,English [en],Spanish [es]" and so on.
#pragma once
#include <QByteArray>
#include <QHash>
#include <QStringList>
#include <optional>
#include <vector>

class TranslationFile {
  public:
    struct Language {
        QString name, code;
        bool enabled = true;
    };

    // Gives nothing when the first row is not that of a translation file; throws when the file is damaged.
    static std::optional<TranslationFile> Read(QByteArray content);

    const std::vector<Language> &Languages() const { return languages_; }
    QStringList Terms() const;
    // Where the language lacks the term's text, that of a language with the same base code stands in, then that of any
    // other. Null for a term without any text, and for one that does not exist.
    QString Text(const QString &term, int language) const;

  private:
    // A row is taken apart only when one of its texts is wanted: most never are.
    struct Row {
        quint32 begin = 0, length = 0;
        int earlier = -1; // a row of the same term, whose texts hold where this one has none
    };
    struct Place {
        int row = -1, touchRow = -1; // the latest; the second holds the words for touch screens, which go first
    };
    void ReadLanguages(QByteArrayView header);
    void ReadTerm(int row);
    QByteArrayView BytesOf(const Row &row) const { return QByteArrayView(content_).sliced(row.begin, row.length); }
    QByteArrayView CellIn(int row, int column) const;

    QByteArray content_;
    std::vector<int> columns_; // the column of each language
    std::vector<Language> languages_;
    std::vector<Row> rows_;
    QHash<QByteArray, Place> terms_; // most keys lie in the content
};
