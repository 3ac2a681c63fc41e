// The languages that the player can choose: one for the game's texts, and one for the channel in which players of all
// kingdoms chat.
#pragma once
#include "platform/Event.h"
#include <QStringList>
#include <utility>
#include <vector>

namespace Game {

// Each language with its own name for itself, in the order of the options, which fill this when they first open.
extern std::vector<std::pair<QString, QString>> GameLanguages;
extern const QStringList LanguageChatNames; // each is also the term of its name

// "language_" and the name; the device's language until the player chooses.
QString SelectedLanguageChat();
void SetSelectedLanguageChat(const QString &name);
QString ActiveLanguageChat(); // the bare name

} // namespace Game

namespace GameManager {

// The player wants to chat in another language: the language channel connects anew, and the chat opens again.
extern Event<> LanguageChatChanged;

} // namespace GameManager
