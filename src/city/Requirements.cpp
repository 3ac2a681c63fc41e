/*
 * Holds the shared cost tables and reads the price steps for finishing at once.
 */
#include "city/Requirements.h"

namespace Game {
Requirements m_Requirements;
InstantBuildCosts m_InstantBuildCosts;
} // namespace Game

void InstantBuildCosts::Read(Node json) {
    seconds.clear();
    costs.clear();
    for (const json::value &step : json.Elements()) {
        // Incomplete steps are skipped whole, so that both lists keep matching indices.
        if (!Node(step)["time"] || !Node(step)["amount"]) continue;
        seconds.push_back(ConvertJson::ToInt32(Node(step)["time"]));
        costs.push_back(ConvertJson::ToInt32(Node(step)["amount"]));
    }
}
