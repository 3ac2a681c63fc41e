#include "core/device/CountryDetectionHelper.h"
#include "core/device/Services.h"
#include "platform/Device.h"
#include "platform/Files.h"
#include "platform/Http.h"
#include "platform/Json.h"
#include "platform/Preferences.h"
#include <algorithm>

namespace CountryDetectionHelper {

namespace {

constexpr char key[] = "countryDetected";
const QString unknown = "XX";

bool fresh = false, inProgress = false;

bool IsCode(const QString &text) {
    return text.size() == 2 && std::all_of(text.begin(), text.end(), [](QChar c) { return c >= 'A' && c <= 'Z'; });
}

Routine<QString> AskService() {
    if (ServiceAddress().isEmpty()) co_return unknown;
    Http::Request request{QUrl(ServiceAddress())};
    request.timeOut = 10;
    const Http::Reply reply = co_await Http::Send(request);
    const QString code = QString::fromUtf8(reply.body).trimmed().toUpper();
    co_return reply.IsOk() && IsCode(code) ? code : unknown;
}

Routine<> GetUserCountry() {
    QString country = Device::Country();
    if (country.isEmpty()) country = co_await AskService();
    Preferences::Plain().Set(key, country);
    fresh = true;
    inProgress = false;
}

} // namespace

QString DetectedCountry() {
    if (!inProgress && !Preferences::Plain().Has(key)) {
        inProgress = true;
        StartRoutine(GetUserCountry());
    }
    return Preferences::Plain().GetText(key, unknown);
}

QString &ServiceAddress() {
    static QString address = ConvertJson::ToString(ServiceSetting("CountryServiceURL"));
    return address;
}

bool FreshInstall() { return fresh; }
bool InProgress() { return inProgress; }

std::vector<CountryInfo> Countries(const QString &language) {
    const JsonPtr names = Files::ReadJson(":/assets/settings/countries.json");
    const Node own = Node(names)[language.toStdString()];
    std::vector<CountryInfo> all;
    for (const auto &[code, name] : (own ? own : Node(names)["en"]).Members())
        all.push_back(
            {QString::fromUtf8(code.data(), static_cast<qsizetype>(code.size())), ConvertJson::ToString(name)});
    return all;
}

} // namespace CountryDetectionHelper
