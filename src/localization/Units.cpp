#include "localization/Units.h"
#include "localization/ScriptLocalization.h"

namespace Utils {

QString WithUnit(const QString &number, const QString &unit) {
    return ScriptLocalization::NumberWithUnit().replace("{UNIT}", unit).replace("{NUMBER}", number);
}
QString WithUnit(std::int64_t number, const QString &unit) { return WithUnit(QString::number(number), unit); }

QString FormatDistance(const QString &kilometres) {
    return WithUnit(kilometres, ScriptLocalization::Kilometres());
}

QString FormatTroops(const QString &number) { return ScriptLocalization::UnitsKey() + ": " + number; }

} // namespace Utils
