#include "messaging/chat/ChatLanguage.h"
#include "localization/Localization.h"
#include "platform/Device.h"
#include "platform/Preferences.h"

namespace Game {

const std::array<const char *, 41> LanguageChatNames = {"Afrikaans",
                                                        "Arabic",
                                                        "Basque",
                                                        "Belarusian",
                                                        "Catalan",
                                                        "Chinese",
                                                        "Czech",
                                                        "Danish",
                                                        "Dutch",
                                                        "English",
                                                        "Estonian",
                                                        "Faroese",
                                                        "Finnish",
                                                        "French",
                                                        "German",
                                                        "Greek",
                                                        "Hebrew",
                                                        "Icelandic",
                                                        "Indonesian",
                                                        "Italian",
                                                        "Japanese",
                                                        "Korean",
                                                        "Latvian",
                                                        "Lithuanian",
                                                        "Norwegian",
                                                        "Polish",
                                                        "Portuguese",
                                                        "Romanian",
                                                        "Russian",
                                                        "SerboCroatian",
                                                        "Slovak",
                                                        "Slovenian",
                                                        "Spanish",
                                                        "Swedish",
                                                        "Thai",
                                                        "Turkish",
                                                        "Ukrainian",
                                                        "Vietnamese",
                                                        "ChineseSimplified",
                                                        "ChineseTraditional",
                                                        "Hungarian"};

static const QString key = "selectedLanguageChat", prefix = "language_";

// Qt tells languages apart whose speakers share a room.
static QString RoomOfDevice() {
    const QString language = Device::SystemLanguage();
    if (language.startsWith("Norwegian")) return "Norwegian";
    for (const char *one : {"Bosnian", "Croatian", "Serbian"})
        if (language == one) return "SerboCroatian";
    const auto isItsName = [&language](const char *room) { return language == room; };
    return std::ranges::any_of(LanguageChatNames, isItsName) ? language : "English";
}

QString SelectedLanguageChat() {
    if (!Preferences::Plain().Has(key)) SetSelectedLanguageChat(RoomOfDevice());
    return Preferences::Plain().GetText(key);
}

QString ActiveLanguageChat() { return SelectedLanguageChat().remove(prefix); }

QString TitleOfLanguageChat() {
    const QString language = ActiveLanguageChat(), title = Localization::Text(language);
    return title.isEmpty() ? language : title;
}

void SetSelectedLanguageChat(const QString &language) {
    Preferences::Plain().Set(key, prefix + language);
    Preferences::Plain().Save();
}

} // namespace Game
