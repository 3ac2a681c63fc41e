// What keeps local files from being read in passing, makes them small, and names this device to the servers.
#pragma once
#include <QString>

namespace Utils {

// AES-256 with the key of the build's settings, written as Base64. Equal texts give equal ones, so a secret needs more:
// Preferences::Secret().
QString Encrypt(const QString &data);
QString Decrypt(const QString &encryptedData); // throws when the text is damaged or of another key

// A raw Deflate stream of the UTF-8 text, made for what Encrypt returns; qCompress makes other texts smaller.
QByteArray CompressData(const QString &data);
QByteArray DecompressData(const QByteArray &data); // throws when the stream is damaged or ends early

QString GenerateMD5(const QString &text);           // 32 digits, capital letters
QString HashEmailForGravatar(const QString &email); // 32 digits, small letters

// A new one at every call. Nobody can guess it, for the servers know the player's account by it.
QString GenerateUniqueCode();
QString ClockToLetters(std::int64_t ticks); // of 100 nanoseconds since the year 1

} // namespace Utils
