#include "practice/MemoryChannel.h"
#include "platform/FrameLoop.h"

namespace {

template<class Call> void Notify(const std::weak_ptr<Channel::Listener *> &end, Call call) {
    FrameLoop::Post([end, call] {
        if (const auto open = end.lock()) call(**open);
    });
}

} // namespace

std::pair<std::unique_ptr<Channel>, std::unique_ptr<Channel>> MemoryChannel::Connect(Listener &client,
                                                                                     Listener &server) {
    std::unique_ptr<MemoryChannel> here(new MemoryChannel(client)), there(new MemoryChannel(server));
    here->other_ = there->own_;
    there->other_ = here->own_;
    Notify(here->own_, [](Listener &listener) { listener.Opened(); });
    return {std::move(here), std::move(there)};
}

std::unique_ptr<Channel> MemoryChannel::Refuse(Listener &client) {
    std::unique_ptr<MemoryChannel> channel(new MemoryChannel(client));
    Notify(channel->own_, [](Listener &listener) { listener.Closed("Connection refused"); });
    return channel;
}

MemoryChannel::~MemoryChannel() {
    Notify(other_, [](Listener &listener) { listener.Closed("The other end has closed the connection."); });
}

void MemoryChannel::Send(const QByteArray &message) {
    Notify(other_, [message](Listener &listener) { listener.Received(message); });
}
