// A channel over a secure WebSocket. The server's certificate and host name are always verified.
#pragma once
#include "net/protocol/Channel.h"
#include <QHostAddress>
#include <QObject>
#include <QProperty>

class QWebSocket;

class SecureChannel : public Channel {
  public:
    SecureChannel(const QString &host, int port, Listener &listener);
    SecureChannel(QWebSocket *accepted, Listener &listener); // for servers; takes ownership of the socket
    ~SecureChannel() override;
    void Send(const QByteArray &message) override;

    // For servers whose certificate no authority has signed: from now on, the hosts named by the certificate in this
    // file must present it. Returns false if the file contains none.
    static bool Trust(const QString &certificateFile);
    // true if the last server's certificate wasn't valid yet or any more: the device's date may be wrong.
    static inline bool isDateDoubtful = false;
    // true if the device has left the network of the last connection, which is dead then, though nobody may say so.
    static bool HasLeftNetwork();
    static inline QHostAddress ownAddress; // the device's in that network; null if unknown

  private:
    QWebSocket *socket_;
    QObject context_; // disconnects the signals on destruction
    QPropertyNotifier limitChange_;
};
