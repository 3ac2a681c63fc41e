// The language channel of the chat that the player has chosen: at first the device's language.
#pragma once
#include <QString>
#include <array>

namespace Game {

// What the player can choose from. Each name is also a text term, and part of the channel's name.
extern const std::array<const char *, 41> LanguageChatNames;

QString SelectedLanguageChat(); // "language_German", the channel's name
QString ActiveLanguageChat();   // "German"
QString TitleOfLanguageChat();  // "Deutsch"; a device's language may be one that the game has no word for
void SetSelectedLanguageChat(const QString &language);

} // namespace Game
