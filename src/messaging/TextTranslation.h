// Translates any text with an external service, if one is configured (assets/settings/services.json). The chat doesn't
// use it: its own server translates.
#pragma once
#include "platform/Routine.h"

namespace TextTranslationManager {

// Empty if it fails or no service is configured.
Routine<std::optional<QString>> GetTranslation(QString text, QString targetLanguageCode);

} // namespace TextTranslationManager
