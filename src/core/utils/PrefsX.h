// Lists and long numbers in the preferences, and the marks of what the player has already seen.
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
Array GetArray(const QString &key, Array none); // of the same type; none, with an error in the log, when it is damaged

inline void SetIntArray(const QString &key, const std::vector<int> &intArray) { SetArray(key, intArray); }
inline std::vector<int> GetIntArray(const QString &key) { return std::get<1>(GetArray(key, std::vector<int>())); }
// Exactly so many: a list that is missing, damaged or of another length reads as one of default values.
std::vector<int> GetIntArray(const QString &key, int defaultValue, std::size_t defaultSize);

void SetLong(const QString &key, qint64 number);
qint64 GetLong(const QString &key, qint64 absent = 0);

} // namespace PrefsX

namespace Utils {

// Marks of seen items have 30 places; when all are taken, nothing more is marked.
void AddToPrefsIntArray(const QString &keyName, int valueToAdd);
bool PrefsIntArrayHasValue(const QString &keyName, int valueToFind);

} // namespace Utils
