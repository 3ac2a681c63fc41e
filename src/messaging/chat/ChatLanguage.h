// The language channel that the player has selected in the chat; by default that of the device's language.
#pragma once
#include <QString>
#include <array>

namespace Game {

// The available languages. Each name is also a text term and part of the channel's name.
extern const std::array<const char *, 41> LanguageChatNames;

QString SelectedLanguageChat(); // "language_German", the channel's name
QString ActiveLanguageChat();   // "German"
QString TitleOfLanguageChat();  // "Deutsch"; "German" if the game has no text for it
void SetSelectedLanguageChat(const QString &language);

} // namespace Game
