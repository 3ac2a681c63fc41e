#include "localization/Units.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"

namespace Utils {

QString WithUnit(const QString &number, const QString &unit) {
    return ScriptLocalization::NumberWithUnit().replace("{UNIT}", unit).replace("{NUMBER}", number);
}
QString WithUnit(std::int64_t number, const QString &unit) { return WithUnit(QString::number(number), unit); }

QString FormatWithDecimals(double number) {
    constexpr unsigned mostDecimals = 3;
    QString text = FormatNumberDecimal(number, mostDecimals);
    while (text.endsWith('0')) text.chop(1);
    if (!text.back().isDigit()) text.chop(1); // the decimal point
    return text;
}

QString FormatDistance(const QString &kilometres) {
    return WithUnit(kilometres, ScriptLocalization::Kilometres());
}

QString FormatTroops(const QString &number) { return ScriptLocalization::UnitsKey() + ": " + number; }

} // namespace Utils
