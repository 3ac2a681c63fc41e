#include "map/MapRequests.h"
#include "core/RemoteConfigManager.h"
#include "platform/CrashLog.h"
#include "ui/framework/InputBlocker.h"

namespace RequestManager {

namespace {

constexpr double patience = 6; // seconds
constexpr const char *subscribe = "map.mapHandler.subscribe";

int running = 0; // unanswered subscriptions
Completion<bool> oneEnded;

bool IsLimitReached() {
    return running >= std::max(1, static_cast<int>(RemoteConfigManager::ParallelMapSubscribeRequests));
}

struct Subscribing {
    Subscribing() { ++running; }
    ~Subscribing() {
        --running;
        std::exchange(oneEnded, {}).Complete(true);
    }
};

// Shows the button between city and map as loading.
struct InProgress {
    InProgress() { GameManager::ManageBottomLoader(true); }
    ~InProgress() { GameManager::ManageBottomLoader(false); }
};

json::object Zone(int zone, bool isFirst) {
    json::object body{{"zones", {zone}}};
    if (isFirst) body["firstSubscribe"] = true;
    return body;
}

Routine<> ProcessNode(int zone, bool isFirstSubscribe) {
    while (IsLimitReached()) co_await oneEnded;
    const Subscribing place;
    co_await Request(subscribe, Zone(zone, isFirstSubscribe), patience);
}

} // namespace

Routine<> SubscribeOnMapZones(std::vector<int> zones, bool isFirstSubscribe) {
    const InProgress indicator;
    try {
        std::vector<Routine<>> requests;
        for (const int zone : zones) requests.push_back(ProcessNode(zone, std::exchange(isFirstSubscribe, false)));
        for (Routine<> &request : requests) co_await request;
    } catch (...) {
        CrashLog::Record(std::current_exception());
    }
}

Routine<Response> SubscribeOnMapZone(std::vector<int> zones, bool isFirstSubscribe) {
    std::vector<Routine<Response>> requests;
    for (const int zone : zones)
        requests.push_back(Request(subscribe, Zone(zone, std::exchange(isFirstSubscribe, false)), patience));
    Response last;
    for (Routine<Response> &request : requests) {
        Response response = co_await request;
        if (response.Code()) last = std::move(response);
    }
    co_return last;
}

Routine<Response> UnsubscribeOnMapZone(std::vector<int> zones, bool isLastUnsubscribe) {
    json::object body{{"zones", AsList<AsItIs>::Of(zones)}};
    if (isLastUnsubscribe) body["lastUnsubscribe"] = true;
    return Request("map.mapHandler.unSubscribe", std::move(body), patience);
}

} // namespace RequestManager
