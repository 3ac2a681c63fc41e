// The language that the player reads, and the texts whose term is known only while the game runs. A term that the code
// knows by name is read through ScriptLocalization.h instead, where a wrong name does not compile.
//
// Texts come back as they are stored: drawing an Arabic one from right to left is the text renderer's work.
#pragma once
#include "localization/TranslationFile.h"

namespace Localization {

// The term's text in the current language, with its {PLACEHOLDERS}; null when no language has one.
QString Text(const QString &term);

const std::vector<TranslationFile::Language> &Languages();
const TranslationFile::Language &CurrentLanguage();
// Returns false, and changes nothing, when there is no such language.
bool SetLanguage(const QString &name);

// Replaces all terms and languages. A file that is no translation file changes nothing and gives false.
bool Import(const QByteArray &translationFile);

} // namespace Localization
