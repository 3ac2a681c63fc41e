// Addresses of outside services, fixed when the game is built (assets/settings/services.json).
#pragma once
#include "platform/Json.h"

Node ServiceSetting(std::string_view key);
