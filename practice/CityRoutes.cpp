// City commands with a visible effect: buildings, castle skins and commanders' roles.
#include "practice/Belongings.h"
#include "practice/Construction.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

// Without an item, back to the plain castle.
json::object UseSkin(Server &server, Node body) {
    const std::string id = ToUtf8(body["itemId"]);
    if (id.empty()) {
        server.world.player.erase("activeSkin");
        PushCastle(server);
        return Success();
    }
    json::object skin{{"itemId", id}};
    if (const Node seconds = Node(server.world.configuration["gameItems"])[id]["seconds"]) { // others aren't used up
        skin["expire_at"] = ServerTime(ToInt64(seconds));
        AddItems(server, id, -1);
    }
    server.world.player["activeSkin"] = std::move(skin);
    PushCastle(server);
    return Success();
}

json::object SetCommanderRole(Server &server, Node body) {
    server.world.player["commanderRoles"].as_object()[ToUtf8(body["role"])] = *body["commanderId"];
    return Success();
}

} // namespace

static const Routes routes = {
    {"city.cityHandler.startUpgrade", StartConstruction}, {"city.cityHandler.instantBuild", BuildAtOnce},
    {"city.cityHandler.instantDemolish", Demolish},       {"city.cityHandler.useSkin", UseSkin},
    {"city.commanderHandler.setRole", SetCommanderRole},
};

} // namespace practice
