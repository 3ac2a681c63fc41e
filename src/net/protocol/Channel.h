// The way to a game server: binary messages in both directions, whatever carries them.
// That is a secure WebSocket (SecureChannel.h) unless somebody, such as a test, has set another opener.
#pragma once
#include <QByteArray>
#include <QString>
#include <functional>
#include <memory>

class Channel {
  public:
    // Is called from the event loop only, never while the channel is being opened, and may destroy the channel.
    class Listener {
      public:
        virtual void Opened() {}
        virtual void Received(const QByteArray &message) = 0;
        virtual void Closed(const QString &reason) = 0; // also when it could not be opened; nothing follows
        virtual void Receiving() {} // a step on the way to there, or some more of a message that is still on its way

      protected:
        ~Listener() = default;
    };

    Channel() = default;
    Channel(const Channel &) = delete;
    virtual ~Channel() = default; // closes it without a word to the listener
    virtual void Send(const QByteArray &message) = 0;

    using Opener = std::function<std::unique_ptr<Channel>(const QString &host, int port, Listener &listener)>;
    static std::unique_ptr<Channel> Open(const QString &host, int port, Listener &listener);
    static void SetOpener(Opener opener); // none: secure WebSockets again
};
