// Addresses of external services, fixed at build time (assets/settings/services.json).
#pragma once
#include "platform/Json.h"

Node ServiceSetting(std::string_view key);
