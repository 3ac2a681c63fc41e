// The country in which the player first started the game, detected once and stored permanently, and the list of
// countries that players can choose from.
#pragma once
#include <QString>
#include <vector>

namespace CountryDetectionHelper {

// Two-letter code. "XX" while the detection runs, and permanently if it fails. The first call starts the detection.
QString DetectedCountry();
bool FreshInstall(); // detected during this run
bool InProgress();

// Used if the device doesn't know its country: a URL that returns the country code of the requester. May be empty.
QString &ServiceAddress();

struct CountryInfo {
    QString countryCode, countryName;
};
// Those that have a flag, sorted by their names in the language: "de".
std::vector<CountryInfo> Countries(const QString &language);

} // namespace CountryDetectionHelper
