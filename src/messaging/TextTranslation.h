// Translates any text through an outside service, if one is set up (assets/settings/services.json). The chat does
// without it: its own server translates.
#pragma once
#include "platform/Routine.h"

namespace TextTranslationManager {

// Nothing when it fails, or no service is set up.
Routine<std::optional<QString>> GetTranslation(QString text, QString targetLanguageCode);

} // namespace TextTranslationManager
