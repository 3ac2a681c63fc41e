#include "core/device/Services.h"
#include "platform/Files.h"

Node ServiceSetting(std::string_view key) {
    static const JsonPtr settings = [] {
        const QByteArray text = Files::Read(":/assets/settings/services.json").value_or("{}");
        return ParseJson(std::string_view(text.constData(), text.size()));
    }();
    return Node(settings)[key];
}
