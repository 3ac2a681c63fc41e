// The language that the player reads, and the texts whose term is known only while the game runs. A term that the code
// knows by name is read through ScriptLocalization.h instead, where a wrong name does not compile.
//
// Texts come back as they are stored: drawing an Arabic one from right to left is the text renderer's work.
#pragma once
#include "localization/TranslationFile.h"
#include "platform/Event.h"
#include <utility>

namespace Localization {

// The term's text in the current language, with its {PLACEHOLDERS}; null when no language has one.
QString Text(const QString &term);
QString WithLevel(const QString &name, int level); // Castle Level 5

const std::vector<TranslationFile::Language> &Languages();
const TranslationFile::Language &CurrentLanguage();
// A region behind the name does not count: the game has "English (Canada)" when it has "English".
bool HasLanguage(const QString &name);
// Also for later starts. An unknown language changes nothing.
void SetLanguage(const QString &name);

// Replaces all languages, and all terms that the file has. A file that is no translation file changes nothing and gives
// false; a damaged one is an error and changes nothing either.
bool Import(const QByteArray &translationFile);

// Whoever shows a text for long reads it anew when this is raised.
extern Event<> TextsChanged;
// Raises it soon, once for all who ask until then.
void RefreshTexts();

} // namespace Localization

namespace Game {

// The languages that the player is offered, each with its own name for itself. Filled when the player first wants to
// choose.
inline std::vector<std::pair<QString, QString>> GameLanguages;

} // namespace Game
