#include "net/protocol/SecureChannel.h"
#include "platform/QtInternals.h"
#include <QHostInfo>
#include <QSslCertificate>
#include <QSslConfiguration>
#include <QSslEllipticCurve>
#include <QSslSocket>
#include <QTimer>
#include <QUdpSocket>
#include <QUrl>
#include <QWebSocket>
#include <netinet/tcp.h>
#include <sys/socket.h>

namespace {

Channel::Opener &CurrentOpener() {
    static Channel::Opener opener;
    return opener;
}

QList<QSslCertificate> &Trusted() {
    static QList<QSslCertificate> trusted;
    return trusted;
}

// For its hosts, a trusted certificate replaces the system's authorities instead of being added to them: that is
// stricter, and adding it would make each connection read the authorities' whole list, which takes 200 ms.
QSslConfiguration ConfigurationFor(const QString &host) {
    QSslConfiguration configuration = QSslConfiguration::defaultConfiguration();
    QList<QSslCertificate> own;
    for (const QSslCertificate &certificate : Trusted())
        if (certificate.subjectAlternativeNames().values().contains(host)) own.append(certificate);
    if (!own.isEmpty()) configuration.setCaCertificates(own);
    // The first curve is supported by all servers and is the fastest.
    QList<QSslEllipticCurve> curves;
    for (const char *name : {"prime256v1", "secp384r1", "secp521r1"})
        if (const auto curve = QSslEllipticCurve::fromLongName(name); curve.isValid()) curves.append(curve);
    configuration.setEllipticCurves(curves);
    return configuration;
}

} // namespace

std::unique_ptr<Channel> Channel::Open(const QString &host, int port, Listener &listener) {
    if (const Opener &opener = CurrentOpener()) return opener(host, port, listener);
    return std::make_unique<SecureChannel>(host, port, listener);
}

void Channel::SetOpener(Opener opener) { CurrentOpener() = std::move(opener); }

bool SecureChannel::Trust(const QString &certificateFile) {
    const QList<QSslCertificate> certificates = QSslCertificate::fromPath(certificateFile);
    Trusted() += certificates;
    return !certificates.isEmpty();
}

// Phones don't let games list their addresses, but refuse to use one that they don't have.
bool SecureChannel::HasLeftNetwork() { return !ownAddress.isNull() && !QUdpSocket().bind(ownAddress); }

SecureChannel::SecureChannel(QWebSocket *accepted, Listener &listener) : socket_(accepted) {
    socket_->setParent(nullptr);
    const auto closed = [this, &listener] {
        QObject::disconnect(socket_, nullptr, &context_, nullptr);
        listener.Closed(socket_->errorString());
    };
    QObject::connect(socket_, &QWebSocket::connected, &context_, [&listener] { listener.Opened(); });
    QObject::connect(socket_, &QWebSocket::binaryMessageReceived, &context_,
                     [&listener](const QByteArray &message) { listener.Received(message); });
    QObject::connect(socket_, &QWebSocket::disconnected, &context_, closed);
    // Queued, because an invalid address already fails inside open().
    QObject::connect(socket_, qOverload<QAbstractSocket::SocketError>(&QWebSocket::error), &context_, closed,
                     Qt::QueuedConnection);
}

SecureChannel::SecureChannel(const QString &host, int port, Listener &listener)
    : SecureChannel(new QWebSocket, listener) {
    QUrl address;
    address.setScheme("wss");
    address.setHost(host);
    address.setPort(port);
    address.setPath("/");
    socket_->setSslConfiguration(ConfigurationFor(host));
    socket_->open(address);
    auto *line = socket_->findChild<QSslSocket *>();
    if (!line) return;
    const auto getOn = [&listener] { listener.Receiving(); };
    QObject::connect(line, &QSslSocket::connected, &context_, [&listener] { listener.Accepted(); });
    QObject::connect(line, &QSslSocket::encrypted, &context_, getOn);
    QObject::connect(line, &QSslSocket::connected, &context_, [line] {
        ownAddress = line->localAddress();
        if (HasLeftNetwork()) ownAddress.clear(); // this device refuses any
    });
    ownAddress.clear();
    isDateDoubtful = false;
    QObject::connect(line, &QSslSocket::sslErrors, &context_, [](const QList<QSslError> &errors) {
        for (const QSslError &error : errors)
            if (error.error() == QSslError::CertificateNotYetValid || error.error() == QSslError::CertificateExpired)
                isDateDoubtful = true;
    });
    // QWebSocket only reports complete messages, the underlying socket also their parts.
    QObject::connect(line, &QSslSocket::readyRead, &context_, [line, &listener] {
        if (line->bytesAvailable() > 0) listener.Receiving();
    });
    // A host may have several addresses, some of them unreachable. The socket tries each for 30 s, which is too long,
    // and doesn't report when it tries the next one. So we shorten its timer each time it sets it to 30 s.
    QHostInfo::lookupHost(host, &context_, [this, line, getOn](const QHostInfo &name) {
        constexpr int patience = 7000; // ms, enough for three connection requests
        QTimer *limit = QtInternals::AddressTimer(*line);
        if (!limit) return;
        auto onNextAddress = [limit, getOn, left = name.addresses().size()]() mutable {
            if (limit->interval() == patience || left == 0) return;
            getOn();
            if (--left > 0) limit->start(patience);
        };
        onNextAddress();
        limitChange_ = limit->bindableInterval().addNotifier(onNextAddress);
    });
}

SecureChannel::~SecureChannel() {
    QObject::disconnect(socket_, nullptr, &context_, nullptr);
    if (socket_->state() == QAbstractSocket::ConnectedState) {
        QObject::connect(socket_, &QWebSocket::disconnected, socket_, &QObject::deleteLater);
        // Sends pending data first, but only for a moment: the system would go on for minutes. A command that arrives
        // when the next session has shown that it didn't would be paid twice.
        constexpr unsigned moment = 1000; // ms
        if (const auto *line = socket_->findChild<QSslSocket *>())
            setsockopt(static_cast<int>(line->socketDescriptor()), SOL_TCP, TCP_USER_TIMEOUT, &moment, sizeof moment);
        socket_->close();
    } else {
        socket_->abort();
        socket_->deleteLater();
    }
}

void SecureChannel::Send(const QByteArray &message) { socket_->sendBinaryMessage(message); }
