// Encryption and compression of local files, hashes, and the code that identifies this device to the servers.
#pragma once
#include <QString>

namespace Utils {

// AES-256 with the key from the build's settings, as Base64. Equal texts give equal results, so use
// Preferences::Secret() for real secrets.
QString Encrypt(const QString &data);
QString Decrypt(const QString &encryptedData); // throws if the text is damaged or uses another key

// A raw Deflate stream of the UTF-8 text, optimized for the result of Encrypt; qCompress is better for other texts.
QByteArray CompressData(const QString &data);
QByteArray DecompressData(const QByteArray &data); // throws if the stream is damaged or incomplete

QString GenerateMD5(const QString &text);           // 32 hexadecimal digits, upper case
QString HashEmailForGravatar(const QString &email); // 32 hexadecimal digits, lower case

// A new code at every call. Impossible to guess, because it gives access to the player's account.
QString GenerateUniqueCode();
QString ClockToLetters(std::int64_t ticks); // ticks of 100 ns since the year 1

} // namespace Utils
