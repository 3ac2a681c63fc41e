// How many pushes one core applies to the game's state per second, from the bytes on the wire to the change events.
// Minimum: 50,000 for onRefreshResources, 2,000 for onMap with 100 objects.
#include "core/ChangeEvents.h"
#include "map/CellSubscriptionManager.h"
#include "marches/MarchEvents.h"
#include "net/PushHandlers.h"
#include "net/protocol/Channel.h"
#include "net/protocol/Package.h"
#include "platform/FrameLoop.h"
#include "session/PomeloManager.h"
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
    PushHandlers::ApplyWaiting(); // from here on, pushes are applied at once
    Game::GameLoaded = true;
    CellSubscriptionManager::FollowView({6164, 40}, {1, 1});

    std::int64_t notified = 0;
    const Subscription resources = GameManager::UpdateResources.Subscribe([&notified](Node) { ++notified; });
    const Subscription rallies = GameManager::UpdateRally.Subscribe([&notified] { ++notified; });
    const Subscription cells = CellSubscriptionManager::CellChanged.Subscribe([&notified](QPoint) { ++notified; });
    const QByteArray message = MakeData({MessageType::Push, 0, event, body}, RouteNumbers());
    for (auto _ : state) listener->Received(message);
    if (notified != state.iterations()) state.SkipWithError("Not every push was applied.");
    state.SetItemsProcessed(notified);
    CellSubscriptionManager::Reset();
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

// A map cell with cities, monsters and resource fields.
std::string Map() {
    constexpr std::pair<const char *, const char *> kinds[] = {
        {"castles",
         R"("id":90210,"name":"Adelheid","level":17,"allianceId":20,"allianceAcronym":"ELM","allianceName":"Elmguard","power":549100,"kills":14790,"side":1,"avatarId":4,"countryCode":"XX","castleState":"shield","titles":{"12":2}})"},
        {"resources", R"("type":3,"level":5,"quantity":120000})"},
        {"gatherings",
         R"("resourceType":4,"resourceLevel":2,"userId":9,"userName":"Kuno","userAllianceId":7,"amountLeft":900,"totalAmount":500,"gatheringSpeed":1.5,"startedAt":1710000000})"},
        {"monsters", R"("level":12,"type":1})"}};
    std::string text;
    int place = 0;
    for (const auto &[list, rest] : kinds) {
        text += (text.empty() ? "" : ",") + ("\"" + std::string(list)) + "\":[";
        for (int i = 0; i < 25; ++i, ++place)
            text += (i ? ",{\"x\":" : "{\"x\":") + std::to_string(6160 + place % 8)
                    + ",\"y\":" + std::to_string(32 + place / 8) + "," + rest;
        text += "]";
    }
    return R"({"zoneSubscribe":{)" + text + R"(,"zoneId":4866}})";
}

BENCHMARK_CAPTURE(Apply, onRefreshResources, "onRefreshResources", Resources());
BENCHMARK_CAPTURE(Apply, onRefreshRally_of_20, "onRefreshRally", Rally());
BENCHMARK_CAPTURE(Apply, onMap_of_100, "onMap", Map());

} // namespace
