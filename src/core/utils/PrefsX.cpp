#include "core/utils/PrefsX.h"
#include "platform/CrashLog.h"
#include "platform/Preferences.h"
#include <QDataStream>
#include <algorithm>

// Arrays are stored as Base64 of a type byte followed by the values, in little-endian order.
namespace PrefsX {

static constexpr const char *typeNames[] = {"Float",   "Int32",   "Bool",       "String",
                                            "Vector2", "Vector3", "Quaternion", "Color"};

static void SetForm(QDataStream &stream) {
    stream.setByteOrder(QDataStream::LittleEndian);
    stream.setFloatingPointPrecision(QDataStream::SinglePrecision);
    stream.setVersion(QDataStream::Qt_6_0); // never change this
}

void SetArray(const QString &key, const Array &array) {
    QByteArray bytes;
    QDataStream stream(&bytes, QIODevice::WriteOnly);
    SetForm(stream);
    stream << static_cast<quint8>(array.index());
    std::visit(
        [&stream](const auto &values) {
            for (const auto &value : values) stream << value;
        },
        array);
    Preferences::Plain().Set(key, QString::fromLatin1(bytes.toBase64()));
}

Array GetArray(const QString &key, Array none) {
    if (!Preferences::Plain().Has(key)) return none;
    const auto stored = QByteArray::fromBase64Encoding(Preferences::Plain().GetText(key).toLatin1(),
                                                       QByteArray::AbortOnBase64DecodingErrors);
    QDataStream stream(stored.decoded);
    SetForm(stream);
    quint8 type = 0;
    stream >> type;
    if (stored && stream.status() == QDataStream::Ok && type != none.index()) {
        CrashLog::Record(key + " is not a " + typeNames[none.index()] + " array");
        return none;
    }
    Array array = none;
    std::visit(
        [&stream]<class T>(std::vector<T> &values) {
            values.clear();
            while (!stream.atEnd() && stream.status() == QDataStream::Ok) {
                T value{};
                stream >> value;
                values.push_back(value);
            }
        },
        array);
    if (stored && stream.status() == QDataStream::Ok) return array;
    CrashLog::Record("Corrupt preference file for " + key);
    return none;
}

std::vector<int> GetIntArray(const QString &key, int defaultValue, std::size_t defaultSize) {
    std::vector<int> numbers = GetIntArray(key);
    if (numbers.size() != defaultSize) numbers.assign(defaultSize, defaultValue);
    return numbers;
}

void SetLong(const QString &key, qint64 number) {
    Preferences::Plain().Set(key + "_lowBits", static_cast<int>(number));
    Preferences::Plain().Set(key + "_highBits", static_cast<int>(number >> 32));
}

qint64 GetLong(const QString &key, qint64 absent) {
    const Preferences &preferences = Preferences::Plain();
    if (!preferences.Has(key + "_lowBits") || !preferences.Has(key + "_highBits")) return absent;
    return qint64{preferences.GetInt(key + "_highBits")} << 32
           | static_cast<quint32>(preferences.GetInt(key + "_lowBits"));
}

} // namespace PrefsX

namespace Utils {

static constexpr int freePlace = -1;
static std::vector<int> Marks(const QString &key) { return PrefsX::GetIntArray(key, freePlace, 30); }

void AddToPrefsIntArray(const QString &keyName, int valueToAdd) {
    std::vector<int> marks = Marks(keyName);
    if (std::ranges::find(marks, valueToAdd) != marks.end()) return;
    const auto place = std::ranges::find(marks, freePlace);
    if (place == marks.end()) return;
    *place = valueToAdd;
    PrefsX::SetIntArray(keyName, marks);
}

bool PrefsIntArrayHasValue(const QString &keyName, int valueToFind) {
    const std::vector<int> marks = Marks(keyName);
    return std::ranges::find(marks, valueToFind) != marks.end();
}

} // namespace Utils
