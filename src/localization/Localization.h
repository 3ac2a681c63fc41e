// The current language, and access to texts whose term is only known at run time. For fixed terms, use
// ScriptLocalization.h instead, where a wrong name does not compile.
//
// Texts are returned as they are stored; the text renderer takes care of drawing Arabic from right to left.
#pragma once
#include "localization/TranslationFile.h"
#include "platform/Event.h"
#include <utility>

namespace Localization {

// The term's text in the current language, with its {PLACEHOLDERS}; null if no language has one.
QString Text(const QString &term);
QString WithLevel(const QString &name, int level); // Castle Level 5
QString InCapitals(const QString &text);           // by the rules of the language: Turkish writes İ for i

const std::vector<TranslationFile::Language> &Languages();
const TranslationFile::Language &CurrentLanguage();
// Ignores regions: the game has "English (Canada)" if it has "English", and "Portuguese" if "Portuguese (Brazil)".
bool HasLanguage(const QString &name);
// Also saves the language for later starts. Does nothing if it is unknown.
void SetLanguage(const QString &name);

// Replaces all languages, and all terms that the file contains. Returns false if it is not a translation file, and
// throws if it is damaged; nothing changes then.
bool Import(const QByteArray &translationFile);
void Restore(); // the texts and the language with which the game starts

// Code that keeps showing a text must read it again when this is raised.
inline Event<> TextsChanged;
// Raises TextsChanged soon; calls until then are combined.
void RefreshTexts();

} // namespace Localization

namespace Game {

// The languages that the player can choose, each with its name in that language. Filled when the choice first opens.
inline std::vector<std::pair<QString, QString>> GameLanguages;

} // namespace Game
