// A translation file in memory: every term's text, a column per language. It is what a translator edits as a
// spreadsheet: comma-separated UTF-8 text whose first row reads "Key,Desc,English [en],Spanish [es]" and so on.
#pragma once
#include <QByteArray>
#include <QHash>
#include <QString>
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
    const QHash<QString, int> &Terms() const { return terms_; } // each with its place in the list that TextsIn gives
    // Every term's text in one language. Where it lacks one, the text of a language with the same base code stands in,
    // then that of any other. A term without any text has a null one.
    std::vector<QString> TextsIn(int language) const;

  private:
    struct Cell {
        quint32 begin = 0, length = 0;
    };
    QString TextOf(Cell cell) const;
    void ReadLanguages(const std::vector<Cell> &header);
    void ReadTerm(const std::vector<Cell> &row, QHash<QString, int> &touchVariants);
    int AddTerm(const QString &key, QHash<QString, int> &terms);

    QByteArray content_;       // the cells point into it: most texts are never shown, so they are not worth a copy
    std::vector<int> columns_; // the column of each language
    std::vector<Language> languages_;
    QHash<QString, int> terms_;
    std::vector<Cell> cells_; // languages_.size() of them for each term
};
