#include "practice/Belongings.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

void AddItems(Server &server, const std::string &id, int amount) {
    json::object &items = server.world.player["items"].as_object();
    const int left = std::max(0, ToInt32(Node(items.if_contains(id))) + amount);
    items[id] = left;
    server.Push("onRefreshItems", ToText(json::object{{"items", {{id, left}}}}));
}

void AddGold(Server &server, int amount) {
    json::value &gold = server.world.player["gold"].as_object()["amount"];
    gold = std::max(0, ToInt32(gold) + amount);
    server.Push("onRefreshGold", ToText(json::object{{"gold", server.world.player["gold"]}}));
}

} // namespace practice
