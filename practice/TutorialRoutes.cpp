// The tutorial of a new city: the server accepts its steps, and places the first monster for the player to beat.
#include "practice/Armies.h"
#include "practice/Land.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

void SpawnMonster(Server &server) {
    constexpr int nearBy = 6;
    json::object monster = FindFreeTile(server, nearBy);
    monster["level"] = 1, monster["type"] = 1, monster["onboarding"] = true;
    const GridPosition place = PlaceOf(json::value(monster));
    ListOf(server.world, CellAt(place), "monsters").push_back(monster);
    json::object news = DisplayedPlace(place);
    news["monster"] = std::move(monster);
    news["type"] = "monster", news["onboarding"] = true;
    server.Push("onRefreshTile", std::move(news));
}

json::object AcceptStep(Server &server, Node body) {
    if (ToBoolean(body["spawnMonster"])) SpawnMonster(server);
    return Success();
}

} // namespace

static const Routes routes = {{"city.trackingHandler.onboarding", AcceptStep}};

} // namespace practice
