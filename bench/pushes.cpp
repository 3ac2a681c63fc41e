// How many pushes a second one core applies to the game's state, from the bytes on the wire to the change events. Of
// onRefreshResources 50,000 is the least.
#include "core/ChangeEvents.h"
#include "net/PomeloManager.h"
#include "net/PushHandlers.h"
#include "net/protocol/Channel.h"
#include "net/protocol/Package.h"
#include "platform/FrameLoop.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include <QGuiApplication>
#include <benchmark/benchmark.h>

using namespace protocol;

namespace {

class FedChannel : public Channel {
    void Send(const QByteArray &) override {}
};

void Apply(benchmark::State &state, std::string_view event, std::string_view body) {
    static int count = 1;
    static char name[] = "pushes", *words[] = {name, nullptr};
    qputenv("QT_QPA_PLATFORM", "offscreen");
    static QGuiApplication application(count, words);
    FrameLoop::ManualTime time;
    Channel::Listener *listener = nullptr;
    Channel::SetOpener([&](const QString &, int, Channel::Listener &client) {
        listener = &client;
        return std::make_unique<FedChannel>();
    });
    QQuickItem stage;
    auto *session = Component::Create<PomeloManager>(&stage);
    session->Client = std::make_shared<ProtocolClient>("", 0, nullptr);
    const Routine<> connecting = session->Client->Connect();
    listener->Received(MakePackage(PackageType::Handshake, R"({"code":200,"sys":{}})"));
    const JsonPtr user = ParseJson(R"({"id":4711,"allianceId":7})");
    Game::m_User = std::make_unique<User>(user);
    PushHandlers::RegisterAll();

    std::int64_t told = 0;
    const Subscription resources = GameManager::UpdateResources.Subscribe([&told](Node) { ++told; });
    const Subscription rallies = GameManager::UpdateRally.Subscribe([&told] { ++told; });
    const QByteArray message = MakeData({MessageType::Push, 0, event, body}, RouteNumbers());
    for (auto _ : state) listener->Received(message);
    if (told != state.iterations()) state.SkipWithError("Not every push was applied.");
    state.SetItemsProcessed(told);
    Channel::SetOpener(nullptr);
}

std::string Resources() {
    std::string text = "{";
    for (const char *type : {"1", "2", "3", "4", "5"})
        text +=
            (text.size() > 1 ? ",\"" : "\"") + std::string(type) + R"(":{"type":)" + type
            + R"(,"amount":48200,"updated_at":0,"production":3000,"productionBonus":5,"capacity":90000,"capacityBonus":0})";
    return text + "}";
}

std::string Rally() {
    std::string members;
    for (int id = 1; id <= 20; ++id)
        members += (id > 1 ? "," : "") + std::string(R"({"player":{"id":)") + std::to_string(id)
                   + R"(,"name":"Ally"},"troops":{"1":{"1":1200,"2":800}}})";
    return R"({"owner":{"id":9,"allianceId":8},"troopsRallied":5,"members":[)" + members + "]}";
}

BENCHMARK_CAPTURE(Apply, onRefreshResources, "onRefreshResources", Resources());
BENCHMARK_CAPTURE(Apply, onRefreshRally_of_20, "onRefreshRally", Rally());

} // namespace
