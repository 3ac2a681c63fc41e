#include "research/ResearchRequests.h"
#include "platform/Attribution.h"

namespace RequestManager {

Routine<Response> InstantResearch(int researchId, int level, int realTime, int gold) {
    return Command("city.researchHandler.instantResearch",
                   {{"researchType", researchId}, {"level", level}, {"goldCost", gold}, {"realTime", realTime}});
}

Routine<Response> Train(uint tier, uint type, uint amount, uint goldCost, uint upgradeFrom) {
    json::object body{{"tier", tier}, {"type", type}, {"amount", amount}};
    if (goldCost) body["goldCost"] = goldCost;
    if (upgradeFrom) body["upgradeFrom"] = upgradeFrom;
    Attribution::Log(
        "trainTroops",
        {{"Tier", QString::number(tier)}, {"Type", QString::number(type)}, {"Amount", QString::number(amount)}});
    return Command(goldCost ? "city.cityHandler.instantTrain" : "city.cityHandler.startTrain", std::move(body));
}

} // namespace RequestManager
