// Channels inside this process, without sockets. Messages arrive in the next pass of the frame loop.
#pragma once
#include "net/protocol/Channel.h"

class MemoryChannel : public Channel {
  public:
    // Returns the client's end and the server's. client.Opened() is called in the next pass.
    static std::pair<std::unique_ptr<Channel>, std::unique_ptr<Channel>> Connect(Listener &client, Listener &server);
    static std::unique_ptr<Channel> Refuse(Listener &client);

    ~MemoryChannel() override;
    void Send(const QByteArray &message) override;

  private:
    using End = std::shared_ptr<Listener *>; // lives as long as the channel of that end
    explicit MemoryChannel(Listener &listener) : own_(std::make_shared<Listener *>(&listener)) {}

    End own_;
    std::weak_ptr<Listener *> other_;
};
