#include "practice/Routes.h"

namespace practice {

static json::object JoinChannel(Server &, Node) { return Success({{"channelHistory", json::array()}}); }

const std::vector<Route> chatRoutes = {{"chat.chatHandler.joinChannel", JoinChannel}};

} // namespace practice
