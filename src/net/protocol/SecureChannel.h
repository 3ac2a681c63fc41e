// A channel over a secure WebSocket. The server's certificate and host name are always verified.
#pragma once
#include "net/protocol/Channel.h"
#include <QObject>

class QWebSocket;

class SecureChannel : public Channel {
  public:
    SecureChannel(const QString &host, int port, Listener &listener);
    SecureChannel(QWebSocket *accepted, Listener &listener); // a server's side; takes the socket over
    ~SecureChannel() override;
    void Send(const QByteArray &message) override;

    // For servers whose certificate no authority has signed: the hosts that the certificate in this file names must
    // show it from now on. False when the file holds none.
    static bool Trust(const QString &certificateFile);

  private:
    QWebSocket *socket_;
    QObject context_; // ends the socket's calls with this object
};
