// Lists of whole numbers in the preferences, and the marks of what the player has already seen.
#pragma once
#include <QString>
#include <vector>

namespace PrefsX {

void SetIntArray(const QString &key, const std::vector<int> &intArray);
std::vector<int> GetIntArray(const QString &key); // empty, with an error in the log, when the value is damaged
// Exactly so many: a list that is missing, damaged or of another length reads as one of default values.
std::vector<int> GetIntArray(const QString &key, int defaultValue, std::size_t defaultSize);

} // namespace PrefsX

namespace Utils {

// Marks of seen items have 30 places; when all are taken, nothing more is marked.
void AddToPrefsIntArray(const QString &keyName, int valueToAdd);
bool PrefsIntArrayHasValue(const QString &keyName, int valueToFind);

} // namespace Utils
