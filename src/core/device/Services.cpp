#include "core/device/Services.h"
#include "platform/Files.h"

Node ServiceSetting(std::string_view key) {
    static const JsonPtr settings = Files::ReadJson(":/assets/settings/services.json");
    return Node(settings)[key];
}
