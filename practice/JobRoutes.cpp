// What helps running jobs along without a price.
#include "practice/Construction.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

namespace {

json::object RequestHelp(Server &, Node) { return Success({{"helps_requested", 8}}); }
json::object HelpAll(Server &, Node) { return Success(); }

json::object UseFreeSpeedUp(Server &server, Node body) {
    const char *job = ConvertJson::ToInt32(body["slot"]) == 2 ? "upgrade2Timer" : "upgradeTimer";
    if (!server.world.player.contains(job)) return Failure("Nothing is being built.");
    FinishConstruction(server, job);
    return Success();
}

} // namespace

const std::vector<Route> jobRoutes = {
    {"city.cityHandler.requestHelp", RequestHelp},
    {"city.cityHandler.helpAll", HelpAll},
    {"city.cityHandler.useFreeSpeedUp", UseFreeSpeedUp},
};

} // namespace practice
