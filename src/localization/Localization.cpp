#include "localization/Localization.h"
#include "localization/Accessors.h"
#include <QFile>
#include <QLocale>

namespace Localization {

namespace {

class Texts {
  public:
    Texts() {
        QFile shipped(":/localization/texts.csv");
        if (!shipped.open(QIODevice::ReadOnly)) qFatal("the program lacks its texts");
        Replace(TranslationFile::Read(shipped.readAll()).value());
    }

    void Replace(TranslationFile next) {
        const QString name = language_ < 0 ? QString() : file_.Languages()[language_].name;
        file_ = std::move(next);
        const int same = Find(name);
        Choose(same < 0 ? StartLanguage() : same);
    }

    void Choose(int language) {
        language_ = language;
        texts_ = file_.TextsIn(language);
        accessors_.resize(accessorCount);
        for (std::size_t i = 0; i < accessorCount; ++i) accessors_[i] = Text(QString::fromLatin1(accessorTerms[i]));
    }

    int Find(const QString &name) const {
        const auto &languages = file_.Languages();
        for (std::size_t i = 0; i < languages.size(); ++i)
            if (languages[i].enabled && languages[i].name == name) return static_cast<int>(i);
        return -1;
    }

    QString Text(const QString &term) const {
        const auto found = file_.Terms().constFind(term);
        return found == file_.Terms().cend() ? QString() : texts_[*found];
    }
    const QString &Accessor(std::size_t i) const { return accessors_[i]; }
    const TranslationFile &File() const { return file_; }
    int Language() const { return language_; }

  private:
    // The first of the device's languages that the game speaks.
    int StartLanguage() const {
        const auto &languages = file_.Languages();
        for (const QString &wanted : QLocale::system().uiLanguages())
            for (std::size_t i = 0; i < languages.size(); ++i)
                if (languages[i].enabled && wanted.section('-', 0, 0) == languages[i].code.section('-', 0, 0))
                    return static_cast<int>(i);
        return 0;
    }

    TranslationFile file_;
    int language_ = -1;
    std::vector<QString> texts_;     // in the current language, as file_.Terms() numbers them
    std::vector<QString> accessors_; // the same texts in the order of the accessors
};

Texts &All() {
    static Texts texts;
    return texts;
}

} // namespace

QString AccessorText(std::size_t accessor) { return All().Accessor(accessor); }
QString Text(const QString &term) { return All().Text(term); }

const std::vector<TranslationFile::Language> &Languages() { return All().File().Languages(); }
const TranslationFile::Language &CurrentLanguage() { return Languages()[All().Language()]; }

bool SetLanguage(const QString &name) {
    const int language = All().Find(name);
    if (language >= 0) All().Choose(language);
    return language >= 0;
}

bool Import(const QByteArray &translationFile) {
    auto file = TranslationFile::Read(translationFile);
    if (!file || file->Languages().empty()) return false;
    All().Replace(std::move(*file));
    return true;
}

} // namespace Localization
