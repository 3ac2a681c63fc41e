// Real sockets in tests, whose clock stands still.
#pragma once
#include "TestMain.h"
#include <QCoreApplication>
#include <QElapsedTimer>
#include <QTcpServer>
#include <QTcpSocket>
#include <QUrl>

// Runs Qt's and the game's event loops until `ready` returns true.
template<class Ready> void WaitFor(FrameLoop::ManualTime &time, Ready ready) {
    QElapsedTimer waited;
    for (waited.start(); !ready() && waited.elapsed() < 5000; time.Advance(0))
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 10);
    ASSERT_TRUE(ready());
}

class NetworkTest : public GameTest {
  protected:
    template<class Ready> void WaitFor(Ready ready) { ::WaitFor(time, ready); }
};

// A web server on the loopback address that takes its answers from a list. Once that is empty, it doesn't answer.
class WebServer {
  public:
    WebServer() {
        server_.listen(QHostAddress::LocalHost);
        QObject::connect(&server_, &QTcpServer::newConnection, &server_, [this] {
            QTcpSocket *socket = server_.nextPendingConnection();
            QObject::connect(socket, &QTcpSocket::readyRead, socket, [this, socket] {
                requests.append(socket->readAll());
                if (replies.isEmpty()) return;
                const auto [status, body] = replies.takeFirst();
                socket->write("HTTP/1.1 " + status + "\r\nETag: \"7\"\r\nConnection: close\r\nContent-Length: "
                              + QByteArray::number(body.size()) + "\r\n\r\n" + body);
            });
        });
    }
    QUrl Address() const { return QString("http://127.0.0.1:%1/").arg(server_.serverPort()); }

    QList<std::pair<QByteArray, QByteArray>> replies; // status line and body
    QList<QByteArray> requests;

  private:
    QTcpServer server_;
};
