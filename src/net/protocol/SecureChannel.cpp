#include "net/protocol/SecureChannel.h"
#include <QHostInfo>
#include <QSslCertificate>
#include <QSslConfiguration>
#include <QSslEllipticCurve>
#include <QSslSocket>
#include <QTimer>
#include <QUrl>
#include <QWebSocket>

namespace {

Channel::Opener &CurrentOpener() {
    static Channel::Opener opener;
    return opener;
}

QList<QSslCertificate> &Trusted() {
    static QList<QSslCertificate> trusted;
    return trusted;
}

// A trusted certificate replaces the system's authorities for its hosts instead of joining them: that is stricter, and
// joining would make each connection read the authorities' whole list, which takes 200 ms.
QSslConfiguration ConfigurationFor(const QString &host) {
    QSslConfiguration configuration = QSslConfiguration::defaultConfiguration();
    QList<QSslCertificate> own;
    for (const QSslCertificate &certificate : Trusted())
        if (certificate.subjectAlternativeNames().values().contains(host)) own.append(certificate);
    if (!own.isEmpty()) configuration.setCaCertificates(own);
    // The one that all servers know and that costs the least goes first.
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
    // Queued, because an address that is no address fails while it is being opened.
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
    QObject::connect(line, &QSslSocket::connected, &context_, getOn);
    QObject::connect(line, &QSslSocket::encrypted, &context_, getOn);
    // It keeps to itself what has come of a message until that is whole.
    QObject::connect(line, &QSslSocket::readyRead, &context_, [line, &listener] {
        if (line->bytesAvailable() > 0) listener.Receiving();
    });
    // A name can have several addresses, and some be out of reach. By itself the socket gives each of them 30 s,
    // and nobody waits for it so long. It doesn't tell when it turns to the next one.
    QHostInfo::lookupHost(host, &context_, [this, line, getOn](const QHostInfo &name) {
        constexpr int patience = 7000; // ms, in which it has knocked three times
        auto *limit = line->findChild<QTimer *>();
        if (!limit) return;
        auto *watch = new QTimer(limit);
        watch->callOnTimeout(&context_, [watch, limit, getOn, left = name.addresses().size()]() mutable {
            if (!limit->isActive()) return watch->stop();
            if (limit->interval() == patience) return; // still the same address
            getOn();
            if (--left > 0)
                limit->start(patience);
            else
                watch->stop();
        });
        watch->start(200);
    });
}

SecureChannel::~SecureChannel() {
    QObject::disconnect(socket_, nullptr, &context_, nullptr);
    if (socket_->state() == QAbstractSocket::ConnectedState) {
        QObject::connect(socket_, &QWebSocket::disconnected, socket_, &QObject::deleteLater);
        socket_->close(); // sends first what is still to be sent
    } else {
        socket_->abort();
        socket_->deleteLater();
    }
}

void SecureChannel::Send(const QByteArray &message) { socket_->sendBinaryMessage(message); }
