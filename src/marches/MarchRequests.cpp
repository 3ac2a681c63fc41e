#include "marches/MarchRequests.h"

namespace RequestManager {

Routine<Response> RecallReinforcements(int playerID, bool isWonder, int wonderId) {
    return Command("city.cityHandler.recallReinforcements",
                   {{isWonder ? "wonderId" : "playerId", isWonder ? wonderId : playerID}});
}

} // namespace RequestManager
