#include "app/debug/RemoteInspector.h"
#include "app/debug/Dumper.h"
#include "core/scene/RefObject.h"
#include "platform/Device.h"
#include <QCoreApplication>
#include <QSslCipher>
#include <QSslConfiguration>
#include <QSslPreSharedKeyAuthenticator>
#include <QSslServer>

namespace RemoteInspector {

static constexpr quint16 port = 45998;

static QSslServer *Listen() {
    auto *server = new QSslServer(QCoreApplication::instance());
    // The password is the connection's pre-shared key: no certificate is needed, and the password keeps others out.
    QList<QSslCipher> ciphers;
    for (const QSslCipher &cipher : QSslConfiguration::supportedCiphers())
        if (cipher.name().startsWith("ECDHE-PSK") || cipher.name().startsWith("DHE-PSK")) ciphers.append(cipher);
    QSslConfiguration configuration;
    configuration.setProtocol(QSsl::TlsV1_2);
    configuration.setCiphers(ciphers);
    configuration.setPeerVerifyMode(QSslSocket::VerifyNone);
    server->setSslConfiguration(configuration);
    QObject::connect(server, &QSslServer::preSharedKeyAuthenticationRequired, server,
                     [](QSslSocket *, QSslPreSharedKeyAuthenticator *key) { key->setPreSharedKey(password.toUtf8()); });
    QObject::connect(server, &QTcpServer::pendingConnectionAvailable, server, [server] {
        QTcpSocket *developer = server->nextPendingConnection();
        QObject::connect(developer, &QTcpSocket::disconnected, developer, &QObject::deleteLater);
        QObject::connect(developer, &QTcpSocket::readyRead, developer, [developer] {
            while (developer->canReadLine())
                developer->write(Describe(QString::fromUtf8(developer->readLine()).trimmed()).toUtf8());
        });
    });
    server->listen(QHostAddress::Any, port);
    return server;
}

void Open() {
    if (password.isEmpty())
        return NativeDialog::Show({"Remote inspector", "Set an inspector password first.", "OK", {}});
    static const QSslServer *server = Listen();
    NativeDialog::Show(
        {"Remote inspector",
         server->isListening() ? QString("Listening on port %1.").arg(server->serverPort()) : server->errorString(),
         "OK",
         {}});
}

static void List(const QQuickItem *item, const QString &margin, QString &text) {
    for (const QQuickItem *child : item->childItems()) {
        text += margin + child->metaObject()->className() + " " + child->objectName()
                + (child->isVisible() ? "\n" : " (hidden)\n");
        if (child->isVisible()) List(child, margin + "  ", text);
    }
}

QString Describe(const QString &path) {
    if (!Scenes::Stage()) return "No stage\n";
    QQuickItem *item = path.isEmpty() ? Scenes::Stage() : Extensions::FindByPath(Scenes::Stage(), path);
    if (!item) return "No item at " + path + "\n";
    QString text;
    if (!path.isEmpty()) text = K::Debug::Dumper::Dump(QVariant::fromValue<QObject *>(item), {.MaxDepth = 1}) + "\n";
    List(item, "", text);
    return text;
}

} // namespace RemoteInspector
