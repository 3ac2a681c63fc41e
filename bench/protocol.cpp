// How many pushes of 1 kB one core decodes per second, from bytes to the handler's JSON value. Minimum: 100,000.
#include "net/ProtocolClient.h"
#include "net/protocol/Channel.h"
#include "net/protocol/Package.h"
#include "platform/FrameLoop.h"
#include <benchmark/benchmark.h>

using namespace protocol;

namespace {

class FedChannel : public Channel {
    void Send(const QByteArray &) override {}
};

std::string Resources() {
    std::string text = "{";
    for (int type = 1; text.size() < 1000 - 125; ++type)
        text +=
            (type > 1 ? ",\"" : "\"") + std::to_string(type) + R"(":{"type":)" + std::to_string(type)
            + R"(,"amount":48200,"updated_at":0,"production":3000,"productionBonus":5,"capacity":90000,"capacityBonus":0})";
    return text + "}";
}

void Push(benchmark::State &state) {
    FrameLoop::ManualTime time;
    Channel::Listener *listener = nullptr;
    Channel::SetOpener([&](const QString &, int, Channel::Listener &client) {
        listener = &client;
        return std::make_unique<FedChannel>();
    });
    ProtocolClient client("", 0, {});
    const Routine<> connecting = client.Connect();
    listener->Received(MakePackage(PackageType::Handshake, R"({"code":200,"sys":{"dict":{"onRefreshResources":7}}})"));

    std::int64_t heard = 0, amount = 0;
    client.On("onRefreshResources", [&](const JsonPtr &body) {
        ++heard;
        amount += ConvertJson::ToInt64(Node(body)["1"]["amount"]);
    });
    const RouteNumbers routes(*ParseJson(R"({"onRefreshResources":7})"));
    const std::string body = Resources();
    const QByteArray message = MakeData({MessageType::Push, 0, "onRefreshResources", body}, routes);
    for (auto _ : state) listener->Received(message);

    if (heard != state.iterations() || amount != 48200 * heard) state.SkipWithError("Not every push arrived.");
    state.SetItemsProcessed(heard);
    state.SetBytesProcessed(heard * message.size());
    Channel::SetOpener(nullptr);
}
BENCHMARK(Push);

} // namespace
