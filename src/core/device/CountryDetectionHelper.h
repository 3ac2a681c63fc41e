// The country in which the player first started the game, found out once and kept for good.
#pragma once
#include <QString>

namespace CountryDetectionHelper {

void Start(); // begins the detection when the country is not known yet

QString DetectedCountry(); // two letters, "XX" when nothing told it; empty until known
bool FreshInstall();       // detected during this run
bool InProgress();         // logins send "XX" meanwhile

} // namespace CountryDetectionHelper
