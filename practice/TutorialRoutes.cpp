// The tutorial of a new city: the server counts its steps, and finds the player a first monster to beat.
#include "map/CellSubscriptionManager.h"
#include "practice/Armies.h"
#include "practice/Land.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include "state/Kingdoms.h"

namespace practice {

using namespace ConvertJson;

namespace {

void SpawnMonster(Server &server) {
    constexpr int nearBy = 6;
    json::object monster = FindPlace(server, nearBy);
    monster["level"] = 1, monster["type"] = 1, monster["onboarding"] = true;
    const json::value known = monster;
    const QPoint place = PlaceOf(known);
    json::value &monsters = CellOf(
        server.world, CellSubscriptionManager::GetCellId(CellSubscriptionManager::GridToCell(place)))["monsters"];
    if (!monsters.is_array()) monsters = json::array();
    monsters.as_array().push_back(known);
    const QPoint shown = Game::m_Kingdoms.GetKingdomDisplayGridPosition(QPointF(place)).toPoint();
    server.Push("onRefreshTile", ToText(json::object{{"monster", known},
                                                     {"type", "monster"},
                                                     {"onboarding", true},
                                                     {"x", shown.x()},
                                                     {"y", shown.y()},
                                                     {"k", server.world.user["k"]}}));
}

json::object CountStep(Server &server, Node body) {
    if (ToBoolean(body["spawnMonster"])) SpawnMonster(server);
    return Success();
}

} // namespace

static const Routes routes = {{"city.trackingHandler.onboarding", CountStep}};

} // namespace practice
