#include "city/construction/Requirements.h"
#include "platform/Numbers.h"

namespace Game {
Requirements m_Requirements;
InstantBuildCosts m_InstantBuildCosts;
} // namespace Game

void InstantBuildCosts::Read(Node json) {
    seconds.clear();
    costs.clear();
    ForEach(json, [this](Node step) {
        if (!step["time"] || !step["amount"]) return;
        const int time = ConvertJson::ToInt32(step["time"]), cost = ConvertJson::ToInt32(step["amount"]);
        seconds.push_back(time); // only once the price has been read, too
        costs.push_back(cost);
    });
}

std::optional<int> InstantBuildCosts::ToFinish(int secondsLeft) const {
    return secondsLeft < 1 && !seconds.empty() ? 0 : getGoldNeeded(secondsLeft);
}

std::optional<int> InstantBuildCosts::getGoldNeeded(int realTime) const {
    if (seconds.empty()) return {};
    const auto step = std::find_if(seconds.begin(), seconds.end(), [=](int bound) { return bound >= realTime; });
    if (step != seconds.end()) return costs[static_cast<std::size_t>(step - seconds.begin())];
    // Beyond the last step, its rate applies: rounded to tenths of gold, then truncated.
    const float rate = static_cast<float>(costs.back()) / static_cast<float>(seconds.back());
    return Truncate<int>(std::nearbyint(realTime * static_cast<double>(rate) * 10) / 10);
}
