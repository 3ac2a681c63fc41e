// A connection to a game server that carries binary messages in both directions, over any transport.
// This is a secure WebSocket (SecureChannel.h) unless SetOpener has replaced it, as in tests.
#pragma once
#include <QByteArray>
#include <QString>
#include <functional>
#include <memory>

class Channel {
  public:
    // Called only from the event loop, never from within Open. May destroy the channel.
    class Listener {
      public:
        virtual void Opened() {}
        virtual void Received(const QByteArray &message) = 0;
        virtual void Closed(const QString &reason) = 0; // also if it could not be opened; always the last call
        virtual void Accepted() {}  // the server has taken the call, but may need long to open the channel
        virtual void Receiving() {} // progress: a step of connecting, or a part of an incomplete message

      protected:
        ~Listener() = default;
    };

    Channel() = default;
    Channel(const Channel &) = delete;
    virtual ~Channel() = default; // closes it without calling the listener
    virtual void Send(const QByteArray &message) = 0;

    using Opener = std::function<std::unique_ptr<Channel>(const QString &host, int port, Listener &listener)>;
    static std::unique_ptr<Channel> Open(const QString &host, int port, Listener &listener);
    static void SetOpener(Opener opener); // null restores secure WebSockets
};
