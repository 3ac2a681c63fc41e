// The country in which the player first started the game, found out once and kept for good, and the list of countries
// that a player can choose from.
#pragma once
#include <QString>
#include <vector>

namespace CountryDetectionHelper {

// Two letters. "XX" while the detection runs, and for good when nothing tells. The first call begins the detection.
QString DetectedCountry();
bool FreshInstall(); // detected during this run
bool InProgress();

// Asked when the device does not tell; answers with the code of the country that the request comes from. May be empty.
QString &ServiceAddress();

struct CountryInfo {
    QString countryCode, countryName;
};
// Those that have a flag, by their names in a language: "de".
std::vector<CountryInfo> Countries(const QString &language);
QString NameOf(const QString &countryCode, const QString &language); // empty for "XX"

} // namespace CountryDetectionHelper
