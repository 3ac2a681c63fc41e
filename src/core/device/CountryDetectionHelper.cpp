#include "core/device/CountryDetectionHelper.h"
#include "platform/Device.h"
#include "platform/Preferences.h"

namespace CountryDetectionHelper {

namespace {

constexpr const char *key = "countryDetected";
QString country;
bool fresh = false, inProgress = false;

} // namespace

void Start() {
    if (inProgress) return;
    country = Preferences::Plain().GetText(key);
    fresh = !Preferences::Plain().Has(key);
    if (!fresh) return;
    country = Device::Country();
    if (country.isEmpty()) country = "XX";
    Preferences::Plain().Set(key, country);
}

QString DetectedCountry() { return country; }
bool FreshInstall() { return fresh; }
bool InProgress() { return inProgress; }

} // namespace CountryDetectionHelper
