#include "practice/AllianceResearch.h"
#include "practice/Armies.h"
#include "practice/Belongings.h"
#include "practice/Construction.h"
#include "practice/Events.h"
#include "practice/Jobs.h"
#include "practice/Mailbox.h"
#include "practice/Quests.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include <QCryptographicHash>

namespace practice {

namespace {

// The identifier of the configuration holds a hash for each table, so that the client gets only those that changed.
json::object QueryEntry(Server &server, Node body) {
    json::object changed, identifier;
    for (const auto &table : server.world.configuration) {
        const std::string text = ToText(table.value());
        const auto hash = QCryptographicHash::hash(QByteArrayView(text.data(), text.size()), QCryptographicHash::Md5);
        identifier[table.key()] = hash.toHex().toStdString();
        const Node known = body["configMd5Json"][table.key()];
        if (!known || *known != identifier[table.key()]) changed[table.key()] = table.value();
    }
    json::object reply{{"code", 200}, {"host", "127.0.0.1"}, {"port", server.connector.port}};
    if (!changed.empty()) {
        reply["config"] = std::move(changed);
        reply["configMd5Json"] = std::move(identifier);
    }
    return reply;
}

json::object InitGame(Server &server, Node) {
    UpdateJobs(server);
    for (const char *job : {"upgradeTimer", "upgrade2Timer"}) UpdateConstruction(server, job);
    UpdateArmies(server);
    UpdateAllianceResearch(server);
    UpdateQuests(server);
    UpdateEvents(server);
    ReopenShops(server);
    ScheduleEndOfVip(server);
    ScheduleEndsOfBoosts(server);
    for (const char *key : {"allianceName", "allianceCountryCode"})
        if (const json::value *own = server.world.user.if_contains(key))
            server.world.player[key] = *own;
        else
            server.world.player.erase(key);
    server.world.player["unreadThreads"] = UnreadThreads(server);
    json::object data{{"landmarks", server.world.map["landmarks"]},
                      {"device", {{"pushNotificationSettings", server.world.pushSettings}}},
                      {"player", server.world.player},
                      {"events", EventsFor(server)}};
    if (const json::value *letter = server.world.mail.if_contains("welcomeBackLetter"))
        data["welcomeBackLetter"] = *letter;
    return Success(std::move(data));
}

json::object PostInitGame(Server &server, Node) {
    UpdateJobs(server);
    UpdateOffers(server);
    for (const char *resource : {"1", "2", "3", "4", "5"}) AmountOf(server, resource);
    for (const auto &event : server.world.events)
        if (event.key() != "onRefreshEvents") server.Push(event.key(), ToText(event.value()));
    PushCapacities(server);
    PushUnreadCounts(server);
    return Success({{"bookmarks", server.world.map["bookmarks"]},
                    {"blackMarket", BlackMarket(server)},
                    {"conversionPath", server.world.player["conversionPath"]},
                    {"allianceApplications", ApplicationsFor(server)}});
}

json::object GetFaq(Server &, Node) {
    return Success({{"faq",
                     {{{"question", "Is this the real kingdom?"},
                       {"answer", "No. It is a practice world: nothing here reaches other players."}},
                      {{"question", "Can I lose my city?"},
                       {"answer", "Never. It is as it was whenever the practice server starts."}}}}});
}

json::object Accept(Server &, Node) { return Success(); }

} // namespace

// clang-format off
static const Routes routes = {
    {"gate.gateHandler.queryEntry", QueryEntry},
    {"city.cityHandler.initGame", InitGame},
    {"city.cityHandler.postInitGame", PostInitGame},
    {"city.cityHandler.getFaq", GetFaq},
    {"city.trackingHandler.*", Accept},
};
// clang-format on

} // namespace practice
