// The practice server's own certificate for the loopback address, made once and kept in the data folder.
#pragma once
#include <QSslConfiguration>

namespace practice {

QString CertificateFile(); // what a client must trust
QSslConfiguration ServerConfiguration();

} // namespace practice
