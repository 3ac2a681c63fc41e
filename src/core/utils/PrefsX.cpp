#include "core/utils/PrefsX.h"
#include "platform/CrashLog.h"
#include "platform/Preferences.h"
#include <QtEndian>
#include <algorithm>

// The stored value is the Base64 text of a byte that tells the type, and of the numbers, low byte first.
namespace PrefsX {

static constexpr char int32Array = 1; // 0 and 2 to 7 are lists of other types

void SetIntArray(const QString &key, const std::vector<int> &intArray) {
    QByteArray bytes(1 + intArray.size() * sizeof(qint32), int32Array);
    qToLittleEndian<qint32>(intArray.data(), intArray.size(), bytes.data() + 1);
    Preferences::Plain().Set(key, QString::fromLatin1(bytes.toBase64()));
}

std::vector<int> GetIntArray(const QString &key) {
    if (!Preferences::Plain().Has(key)) return {};
    const auto stored = QByteArray::fromBase64Encoding(Preferences::Plain().GetText(key).toLatin1(),
                                                       QByteArray::AbortOnBase64DecodingErrors);
    const QByteArray &bytes = stored.decoded;
    if (!stored || bytes.size() % sizeof(qint32) != 1) {
        CrashLog::Record("Corrupt preference file for " + key);
        return {};
    }
    if (bytes[0] != int32Array) {
        CrashLog::Record(key + " is not a Int32 array");
        return {};
    }
    std::vector<int> numbers(bytes.size() / sizeof(qint32));
    qFromLittleEndian<qint32>(bytes.data() + 1, numbers.size(), numbers.data());
    return numbers;
}

std::vector<int> GetIntArray(const QString &key, int defaultValue, std::size_t defaultSize) {
    std::vector<int> numbers = GetIntArray(key);
    if (numbers.size() != defaultSize) numbers.assign(defaultSize, defaultValue);
    return numbers;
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
