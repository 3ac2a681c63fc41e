// Arrays and 64-bit numbers in the preferences, and the lists of items that the player has already seen.
#pragma once
#include <QColor>
#include <QQuaternion>
#include <QString>
#include <QVector2D>
#include <variant>
#include <vector>

namespace PrefsX {

template<class... T> using ArrayOf = std::variant<std::vector<T>...>;
using Array = ArrayOf<float, int, bool, QString, QVector2D, QVector3D, QQuaternion, QColor>;

void SetArray(const QString &key, const Array &array);
Array GetArray(const QString &key, Array none); // `none` if missing, or damaged or of another type (logged)

inline void SetIntArray(const QString &key, const std::vector<int> &intArray) { SetArray(key, intArray); }
inline std::vector<int> GetIntArray(const QString &key) { return std::get<1>(GetArray(key, std::vector<int>())); }
// Always returns defaultSize numbers: all default values if the list is missing, damaged or of another length.
std::vector<int> GetIntArray(const QString &key, int defaultValue, std::size_t defaultSize);

void SetLong(const QString &key, qint64 number);
qint64 GetLong(const QString &key, qint64 absent = 0);

} // namespace PrefsX

namespace Utils {

// Lists of seen items have 30 places; once they are full, further items are not added.
void AddToPrefsIntArray(const QString &keyName, int valueToAdd);
bool PrefsIntArrayHasValue(const QString &keyName, int valueToFind);

} // namespace Utils
