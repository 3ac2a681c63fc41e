#include "core/utils/Colors.h"
#include <QColor>
#include <stdexcept>

static quint32 FromHex(const QString &digits) {
    bool isHex = false;
    const quint32 number = digits.toUInt(&isHex, 16);
    if (!isHex) throw std::invalid_argument("No hexadecimal colour: " + digits.toStdString());
    return number;
}

QColor Utils::HexToColor(const QString &hex) {
    if (hex.size() < 6) throw std::out_of_range("A colour has six digits: " + hex.toStdString());
    return QColor(FromHex(hex.left(6)));
}

QString Utils::ColorToHex(const QColor &color) { return color.name().mid(1).toUpper(); }

QColor qorn::StringExtensions::ToColor(const QString &text) {
    QString digits = text.startsWith('#') ? text.mid(1) : text;
    if (digits.size() == 6) digits += "FF";
    const quint32 rgba = FromHex(digits);
    return QColor::fromRgba(rgba >> 8 | rgba << 24);
}
