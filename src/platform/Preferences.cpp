#include "platform/Preferences.h"
#include "platform/Files.h"
#include "platform/FrameLoop.h"
#include "platform/Json.h"
#include <QGuiApplication>
#include <boost/json/serialize.hpp>
#include <memory>
#include <openssl/evp.h>
#include <openssl/rand.h>

namespace {

// AES-256-GCM: 12 bytes of nonce, the encrypted text, 16 bytes of tag. The key is a file beside it, also on phones,
// where only the game can read either. Their key store sometimes loses a key for good, and the account would go with
// it.
constexpr int nonceSize = 12, tagSize = 16, keySize = 32;

QByteArray RandomBytes(int size) {
    QByteArray bytes(size, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char *>(bytes.data()), size) != 1) qFatal("No secure random source.");
    return bytes;
}

QByteArray Key() {
    const QString path = Files::InDataFolder("device.key");
    QByteArray key = Files::Read(path).value_or(QByteArray());
    if (key.size() != keySize) {
        key = RandomBytes(keySize);
        Files::Write(path, key);
    }
    return key;
}

unsigned char *Bytes(QByteArray &bytes, qsizetype at = 0) {
    return reinterpret_cast<unsigned char *>(bytes.data() + at);
}
const unsigned char *Bytes(const QByteArray &bytes, qsizetype at = 0) {
    return reinterpret_cast<const unsigned char *>(bytes.constData() + at);
}

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

QByteArray Encrypt(const QByteArray &text) {
    QByteArray out = RandomBytes(nonceSize);
    out.resize(nonceSize + text.size() + tagSize);
    const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int size = 0;
    const bool done =
        EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, Bytes(Key()), Bytes(out))
        && EVP_EncryptUpdate(cipher.get(), Bytes(out, nonceSize), &size, Bytes(text), int(text.size()))
        && EVP_EncryptFinal_ex(cipher.get(), Bytes(out, nonceSize + size), &size)
        && EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, tagSize, Bytes(out, nonceSize + text.size()));
    return done ? out : QByteArray();
}

QByteArray Decrypt(const QByteArray &sealed) {
    const qsizetype length = sealed.size() - nonceSize - tagSize;
    if (length < 0) return {};
    QByteArray text(length, '\0'), tag = sealed.right(tagSize);
    const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int size = 0;
    const bool done = EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, Bytes(Key()), Bytes(sealed))
                      && EVP_DecryptUpdate(cipher.get(), Bytes(text), &size, Bytes(sealed, nonceSize), int(length))
                      && EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, tagSize, Bytes(tag))
                      && EVP_DecryptFinal_ex(cipher.get(), Bytes(text, size), &size) > 0;
    return done ? text : QByteArray();
}

std::string Utf8(const QString &text) { return text.toStdString(); }

} // namespace

Preferences::Preferences(QString fileName, bool secret) : fileName_(std::move(fileName)), secret_(secret) {
    Reload();
    // What still waits for a retry is written before the game quits. In the background, a phone may end it any time.
    QObject::connect(qGuiApp, &QCoreApplication::aboutToQuit, qGuiApp, [this] { Save(); });
    QObject::connect(qGuiApp, &QGuiApplication::applicationStateChanged, qGuiApp, [this] { Save(); });
}

Preferences &Preferences::Plain() {
    static Preferences preferences("preferences.json", false);
    return preferences;
}

Preferences &Preferences::Secret() {
    static Preferences preferences("preferences.bin", true);
    return preferences;
}

void Preferences::Reload() {
    QByteArray text = Files::Read(Files::InDataFolder(fileName_)).value_or(QByteArray());
    if (secret_) text = Decrypt(text);
    const JsonPtr document = ParseJson(std::string_view(text.constData(), text.size()));
    values_ = Node(document).Members();
    unsaved_ = false;
}

bool Preferences::Has(const QString &key) const { return values_.contains(Utf8(key)); }

QString Preferences::GetText(const QString &key, const QString &absent) const {
    const auto *value = values_.if_contains(Utf8(key));
    return value ? ConvertJson::ToString(*value) : absent;
}

int Preferences::GetInt(const QString &key, int absent) const {
    const auto *value = values_.if_contains(Utf8(key));
    return value && value->is_int64() ? static_cast<int>(value->get_int64()) : absent;
}

void Preferences::Set(const QString &key, const QString &text) { Keep(key, json::value(Utf8(text))); }
void Preferences::Set(const QString &key, int number) { Keep(key, number); }

void Preferences::Keep(const QString &key, const json::value &value) {
    json::value &kept = values_[Utf8(key)];
    if (kept == value) return;
    kept = value;
    Changed();
}

void Preferences::Delete(const QString &key) {
    if (values_.erase(Utf8(key)) > 0) Changed();
}

void Preferences::DeleteAll() {
    values_.clear();
    Changed();
}

void Preferences::Changed() {
    if (std::exchange(unsaved_, true)) return;
    FrameLoop::Post([this] { Save(); });
}

void Preferences::Save() {
    if (!unsaved_) return; // writing blocks the game until the device is done
    const QByteArray text = QByteArray::fromStdString(json::serialize(values_));
    unsaved_ = !Files::Write(Files::InDataFolder(fileName_), secret_ ? Encrypt(text) : text);
    if (unsaved_) again_ = FrameLoop::After(10, [this] { Save(); });
}
