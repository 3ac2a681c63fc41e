#include "core/device/CountryDetectionHelper.h"
#include "core/device/Services.h"
#include "platform/Device.h"
#include "platform/Http.h"
#include "platform/Preferences.h"
#include <QLocale>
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

const std::vector<CountryInfo> &Countries() {
    static const std::vector<CountryInfo> countries = [] {
        std::vector<CountryInfo> all;
        for (int i = QLocale::AnyTerritory + 1; i <= QLocale::LastTerritory; ++i) {
            const auto territory = static_cast<QLocale::Territory>(i);
            const QString code = QLocale::territoryToCode(territory); // continents have a number
            if (IsCode(code)) all.push_back({code, QLocale::territoryToString(territory)});
        }
        std::sort(all.begin(), all.end(), [](const auto &a, const auto &b) { return a.countryName < b.countryName; });
        return all;
    }();
    return countries;
}

} // namespace CountryDetectionHelper
