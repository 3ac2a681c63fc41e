#include "core/utils/Cipher.h"
#include "core/GameSwitcher.h"
#include "platform/Compression.h"
#include "platform/Device.h"
#include "platform/FrameLoop.h"
#include <QCryptographicHash>
#include <QRandomGenerator>
#include <QStringDecoder>
#include <memory>
#include <openssl/evp.h>
#include <stdexcept>

namespace Utils {

namespace {

constexpr int keySize = 32, blockSize = 16;

QByteArray RunCipher(const QByteArray &data, bool encrypt) {
    constexpr unsigned char initialVector[blockSize] = {};
    const QByteArray key = GameSwitcherSettings::Instance().SecretKey.toUtf8();
    if (key.size() != keySize) throw std::runtime_error("The settings' SecretKey needs 32 letters and digits.");

    const auto bytes = [](const QByteArray &array) {
        return reinterpret_cast<const unsigned char *>(array.constData());
    };
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 EVP_CIPHER_CTX_free);
    QByteArray result(data.size() + blockSize, Qt::Uninitialized);
    auto *out = reinterpret_cast<unsigned char *>(result.data());
    int size = 0, rest = 0;
    if (!EVP_CipherInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, bytes(key), initialVector, encrypt)
        || !EVP_CipherUpdate(cipher.get(), out, &size, bytes(data), static_cast<int>(data.size()))
        || !EVP_CipherFinal_ex(cipher.get(), out + size, &rest))
        throw std::runtime_error("The data is damaged or was enciphered with another key.");
    result.truncate(size + rest);
    return result;
}

} // namespace

QString Encrypt(const QString &data) { return QString::fromLatin1(RunCipher(data.toUtf8(), true).toBase64()); }

QString Decrypt(const QString &encryptedData) {
    const auto decoded =
        QByteArray::fromBase64Encoding(encryptedData.toLatin1(), QByteArray::AbortOnBase64DecodingErrors);
    if (!decoded) throw std::invalid_argument("The text is no Base64.");
    const QByteArray text = RunCipher(decoded.decoded, false);
    return QStringDecoder(QStringConverter::encodingForData(text).value_or(QStringConverter::Utf8))(text);
}

QByteArray CompressData(const QString &data) { return Compression::Compress(data.toUtf8()); }

QByteArray DecompressData(const QByteArray &data) {
    const auto text = Compression::Decompress(data, Compression::Header::None);
    if (!text) throw std::runtime_error("The compressed data is damaged.");
    return *text;
}

QString GenerateMD5(const QString &text) {
    return QString::fromLatin1(QCryptographicHash::hash(text.toUtf8(), QCryptographicHash::Md5).toHex().toUpper());
}

QString HashEmailForGravatar(const QString &email) { return GenerateMD5(email.toLower()).toLower(); }

QString ClockToLetters(std::int64_t ticks) {
    constexpr std::string_view alphabet = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789!@#";
    const std::string digits = std::to_string(ticks);
    QString letters;
    for (std::size_t i = 0; i + 1 < digits.size() && i < alphabet.size(); i += 2) {
        const std::size_t tens = digits[i] - '0', ones = digits[i + 1] - '0';
        if (tens * 10 + ones < alphabet.size()) {
            letters += QLatin1Char(alphabet[tens * 10 + ones]);
        } else {
            letters += QLatin1Char(alphabet[tens]);
            letters += QLatin1Char(alphabet[ones]);
        }
    }
    return letters;
}

QString GenerateUniqueCode() {
    constexpr TimeSpan yearOneToUnixTime(621'355'968'000'000'000);
    quint32 random[4];
    QRandomGenerator::system()->fillRange(random);
    const QByteArray secret(reinterpret_cast<const char *>(random), sizeof random);
    return GenerateMD5(ClockToLetters((FrameLoop::UtcNow().time_since_epoch() + yearOneToUnixTime).count())
                       + Device::UniqueId() + QString::fromLatin1(secret.toHex()));
}

} // namespace Utils
