#include "localization/Languages.h"
#include "platform/Device.h"
#include "platform/Preferences.h"
#include <QLocale>

namespace {

const QString preference = "selectedLanguageChat", prefix = "language_";

} // namespace

namespace Game {

std::vector<std::pair<QString, QString>> GameLanguages;

const QStringList LanguageChatNames = {
    "Afrikaans", "Arabic",     "Basque",     "Belarusian", "Catalan",   "Chinese",    "Czech",
    "Danish",    "Dutch",      "English",    "Estonian",   "Faroese",   "Finnish",    "French",
    "German",    "Greek",      "Hebrew",     "Icelandic",  "Indonesian", "Italian",   "Japanese",
    "Korean",    "Latvian",    "Lithuanian", "Norwegian",  "Polish",    "Portuguese", "Romanian",
    "Russian",   "SerboCroatian", "Slovak",  "Slovenian",  "Spanish",   "Swedish",    "Thai",
    "Turkish",   "Ukrainian",  "Vietnamese", "ChineseSimplified", "ChineseTraditional", "Hungarian"};

QString SelectedLanguageChat() {
    if (!Preferences::Plain().Has(preference)) {
        const bool isKnown = QLocale::system().language() != QLocale::C;
        SetSelectedLanguageChat(isKnown ? Device::SystemLanguage() : "English");
    }
    return Preferences::Plain().GetText(preference);
}

void SetSelectedLanguageChat(const QString &name) {
    Preferences::Plain().Set(preference, prefix + name);
    Preferences::Plain().Save();
}

QString ActiveLanguageChat() { return SelectedLanguageChat().remove(prefix); }

} // namespace Game

Event<> GameManager::LanguageChatChanged;
