#include "localization/Localization.h"
#include "localization/Accessors.h"
#include "localization/ScriptLocalization.h"
#include "platform/Device.h"
#include "platform/Files.h"
#include "platform/FrameLoop.h"
#include "platform/Preferences.h"

namespace Localization {

Event<> TextsChanged;

namespace {

const QString languageKey = "gameLanguage";

class Texts {
  public:
    Texts() {
        const auto shipped = Files::Read(":/assets/texts/texts.csv");
        if (!shipped) qFatal("the program lacks its texts");
        Replace(TranslationFile::Read(*shipped).value());
    }

    void Replace(TranslationFile next) {
        file_ = std::move(next);
        for (const QString &wanted : {Preferences::Plain().GetText(languageKey), Device::SystemLanguage()})
            if (const int found = Find(wanted); found >= 0) return Choose(found);
        Choose(0);
    }

    void Choose(int language) {
        language_ = language;
        texts_.clear();
        accessors_.assign(accessorCount, std::nullopt);
    }

    int Find(const QString &name) const {
        const auto &languages = file_.Languages();
        const auto find = [&](const QString &wanted) {
            for (std::size_t i = 0; i < languages.size(); ++i)
                if (languages[i].enabled && languages[i].name == wanted) return static_cast<int>(i);
            return -1;
        };
        const int exact = find(name);
        return exact >= 0 ? exact : find(name.section(" (", 0, 0));
    }

    const QString &Text(const QString &term) {
        const auto known = texts_.constFind(term);
        return known != texts_.cend() ? *known : *texts_.insert(term, file_.Text(term, language_));
    }
    const QString &Accessor(std::size_t i) {
        std::optional<QString> &text = accessors_[i];
        if (!text) text = file_.Text(QString::fromLatin1(accessorTerms[i]), language_);
        return *text;
    }
    const TranslationFile &File() const { return file_; }
    const TranslationFile::Language &Language() const { return file_.Languages()[language_]; }

  private:
    TranslationFile file_;
    int language_ = 0;
    // What has been asked for in the current language.
    QHash<QString, QString> texts_;
    std::vector<std::optional<QString>> accessors_;
};

Texts &All() {
    static Texts texts;
    return texts;
}

} // namespace

QString AccessorText(std::size_t accessor) { return All().Accessor(accessor); }
QString Text(const QString &term) { return All().Text(term); }

QString WithLevel(const QString &name, int level) {
    return QString("%1 %2 %3").arg(name, ScriptLocalization::Level()).arg(level);
}

const std::vector<TranslationFile::Language> &Languages() { return All().File().Languages(); }
const TranslationFile::Language &CurrentLanguage() { return All().Language(); }
bool HasLanguage(const QString &name) { return All().Find(name) >= 0; }

void SetLanguage(const QString &name) {
    const int language = All().Find(name);
    if (language < 0) return;
    All().Choose(language);
    Preferences::Plain().Set(languageKey, CurrentLanguage().name);
}

bool Import(const QByteArray &translationFile) {
    auto file = TranslationFile::Read(translationFile);
    if (!file || file->Languages().empty()) return false;
    All().Replace(std::move(*file));
    return true;
}

void RefreshTexts() {
    static FrameLoop::Pending refresh;
    if (!refresh.IsWaiting()) refresh = FrameLoop::After(0, [] { TextsChanged(); });
}

} // namespace Localization
