#include "localization/Localization.h"
#include "core/utils/Text.h"
#include "localization/Accessors.h"
#include "localization/ScriptLocalization.h"
#include "platform/Device.h"
#include "platform/Files.h"
#include "platform/FrameLoop.h"
#include "platform/Preferences.h"
#include <QRegularExpression>

namespace Localization {

namespace {

const QString languageKey = "gameLanguage";

// Players write these names and words in any language, and the device's store writes the price in its own. Tags stay as
// they are.
QString WithIsolatedNames(QString text) {
    static const QRegularExpression name(
        "(\\{(?:PLAYER|Player1?|User|ALLIANCE|GIFT_MESSAGE|PRESET_NUMBER|PRICE"
        "|(?:(?:PLAYER|ALLIANCE|\\w*LEADER|FRIEND|CUSTOMER|ENEMY|ALLY|OCCUPIER|SHERIFF|PRESET)_)?NAME)\\})"
        "(?![^<{}]*>)");
    return text.replace(name, Utils::Isolated("\\1"));
}

class Texts {
  public:
    Texts() : shipped_(Shipped(), shippedRows) { ChooseWanted(); }

    void Replace(std::optional<TranslationFile> next) {
        published_ = std::move(next);
        ChooseWanted();
    }

    void ChooseWanted() {
        for (const QString &wanted : {Preferences::Plain().GetText(languageKey), Device::SystemLanguage()})
            if (const int found = Find(wanted); found >= 0) return Choose(found);
        Choose(0);
    }

    void Choose(int language) {
        language_ = language;
        shippedLanguage_ = std::max(0, Find(shipped_, Language().name));
        texts_.clear();
        accessors_.clear();
    }

    int Find(const QString &name) const { return Find(File(), name); }
    // The language of this name, or else without a region, or else of any region.
    static int Find(const TranslationFile &file, const QString &name) {
        const auto withoutRegion = [](const QString &full) { return full.section(" (", 0, 0); };
        const auto &languages = file.Languages();
        const auto find = [&](const auto &isWanted) {
            for (std::size_t i = 0; i < languages.size(); ++i)
                if (languages[i].enabled && isWanted(languages[i].name)) return static_cast<int>(i);
            return -1;
        };
        const QString language = withoutRegion(name);
        int found = find([&](const QString &known) { return known == name; });
        if (found < 0) found = find([&](const QString &known) { return known == language; });
        return found < 0 ? find([&](const QString &known) { return withoutRegion(known) == language; }) : found;
    }

    const QString &Text(const QString &term) {
        const auto known = texts_.constFind(term);
        return known != texts_.cend() ? *known : *texts_.insert(term, Read(term));
    }
    const QString &Accessor(int row) {
        const auto known = accessors_.constFind(row);
        return known != accessors_.cend() ? *known : *accessors_.insert(row, Read(shipped_.TermIn(row)));
    }
    const TranslationFile &File() const { return published_ ? *published_ : shipped_; }
    const TranslationFile::Language &Language() const { return File().Languages()[language_]; }

  private:
    static QByteArray Shipped() {
        const auto shipped = Files::Read(":/assets/texts/texts.csv");
        if (!shipped) qFatal("the program lacks its texts");
        return *shipped;
    }
    QString Read(const QString &term) const {
        const QString text = File().Text(term, language_);
        return WithIsolatedNames(text.isNull() && published_ ? shipped_.Text(term, shippedLanguage_) : text);
    }

    TranslationFile shipped_;
    std::optional<TranslationFile> published_; // preferred, but may lack terms of this version
    int language_ = 0, shippedLanguage_ = 0;
    // Caches of the texts in the current language.
    QHash<QString, QString> texts_;
    QHash<int, QString> accessors_;
};

Texts &All() {
    static Texts texts;
    return texts;
}

} // namespace

QString AccessorText(int row) { return All().Accessor(row); }
QString Text(const QString &term) { return All().Text(term); }

QString WithLevel(const QString &name, int level) {
    return ScriptLocalization::ThingWithLevel().replace("{THING}", name).replace("{LEVEL}", QString::number(level));
}

QString InCapitals(const QString &text) { return Utils::ToUpper(text, QLocale(CurrentLanguage().code).language()); }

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

void Restore() { All().Replace({}); }

void RefreshTexts() {
    static FrameLoop::Pending refresh;
    if (!refresh.IsWaiting()) refresh = FrameLoop::After(0, [] { TextsChanged(); });
}

} // namespace Localization
