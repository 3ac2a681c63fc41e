#include "practice/Certificate.h"
#include "platform/Files.h"
#include <QFile>
#include <QSslCertificate>
#include <QSslKey>
#include <openssl/err.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rand.h>
#include <openssl/x509v3.h>
#include <stdexcept>

namespace practice {

namespace {

template<class T, void (*release)(T *)> struct Release {
    void operator()(T *object) const { release(object); }
};
using KeyPtr = std::unique_ptr<EVP_PKEY, Release<EVP_PKEY, EVP_PKEY_free>>;
using CertificatePtr = std::unique_ptr<X509, Release<X509, X509_free>>;

QString KeyFile() { return Files::InDataFolder("practice.key"); }

void Check(bool done) {
    if (!done) throw std::runtime_error("The practice server's certificate cannot be made.");
}

void AddExtension(X509 *certificate, int kind, const char *value) {
    X509_EXTENSION *extension = X509V3_EXT_conf_nid(nullptr, nullptr, kind, value);
    Check(extension && X509_add_ext(certificate, extension, -1));
    X509_EXTENSION_free(extension);
}

// Safe to trust: it is valid for the loopback address only and can't sign other certificates.
CertificatePtr MakeCertificate(EVP_PKEY *key) {
    CertificatePtr certificate(X509_new());
    std::uint64_t serial = 0;
    Check(certificate && RAND_bytes(reinterpret_cast<unsigned char *>(&serial), sizeof serial) == 1);
    X509_set_version(certificate.get(), X509_VERSION_3);
    ASN1_INTEGER_set_uint64(X509_get_serialNumber(certificate.get()), serial >> 1);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -24 * 3600);
    X509_time_adj_ex(X509_getm_notAfter(certificate.get()), 3650, 0, nullptr);
    X509_NAME *name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char *>("Practice server"), -1,
                               -1, 0);
    X509_set_issuer_name(certificate.get(), name);
    AddExtension(certificate.get(), NID_basic_constraints, "critical,CA:FALSE");
    AddExtension(certificate.get(), NID_subject_alt_name, "IP:127.0.0.1,DNS:localhost");
    Check(X509_set_pubkey(certificate.get(), key) && X509_sign(certificate.get(), key, EVP_sha256()));
    return certificate;
}

template<class Write> QByteArray Pem(Write write) {
    const std::unique_ptr<BIO, Release<BIO, BIO_free_all>> out(BIO_new(BIO_s_mem()));
    Check(out && write(out.get()));
    char *text = nullptr;
    const long size = BIO_get_mem_data(out.get(), &text);
    return QByteArray(text, size);
}

void MakeFiles() {
    const KeyPtr key(EVP_EC_gen("P-256"));
    Check(key != nullptr);
    const CertificatePtr certificate = MakeCertificate(key.get());
    const QByteArray keyText =
        Pem([&](BIO *out) { return PEM_write_bio_PrivateKey(out, key.get(), nullptr, nullptr, 0, nullptr, nullptr); });
    // Created with permissions for the owner only, so that others can never open it.
    QFile::remove(KeyFile());
    QFile file(KeyFile());
    Check(file.open(QFile::WriteOnly | QFile::NewOnly, QFile::ReadOwner | QFile::WriteOwner)
          && file.write(keyText) == keyText.size() && file.flush());
    Check(Files::Write(CertificateFile(), Pem([&](BIO *out) { return PEM_write_bio_X509(out, certificate.get()); })));
}

// Empty unless both files exist, match and haven't expired.
std::optional<QSslConfiguration> ReadFiles() {
    const QByteArray keyText = Files::Read(KeyFile()).value_or(QByteArray());
    const QByteArray certificateText = Files::Read(CertificateFile()).value_or(QByteArray());
    const auto bio = [](const QByteArray &text) {
        return std::unique_ptr<BIO, Release<BIO, BIO_free_all>>(BIO_new_mem_buf(text.constData(), int(text.size())));
    };
    const KeyPtr key(PEM_read_bio_PrivateKey(bio(keyText).get(), nullptr, nullptr, nullptr));
    const CertificatePtr certificate(PEM_read_bio_X509(bio(certificateText).get(), nullptr, nullptr, nullptr));
    if (!key || !certificate || X509_check_private_key(certificate.get(), key.get()) != 1
        || X509_cmp_current_time(X509_get0_notAfter(certificate.get())) < 0) {
        ERR_clear_error(); // or the next secure connection would report the error
        return {};
    }
    QSslConfiguration configuration = QSslConfiguration::defaultConfiguration();
    configuration.setLocalCertificate(QSslCertificate(certificateText));
    configuration.setPrivateKey(QSslKey(keyText, QSsl::Ec));
    return configuration;
}

} // namespace

QString CertificateFile() { return Files::InDataFolder("practice.crt"); }

QSslConfiguration ServerConfiguration() {
    if (const auto kept = ReadFiles()) return *kept;
    MakeFiles();
    const auto made = ReadFiles();
    Check(made.has_value());
    return *made;
}

} // namespace practice
