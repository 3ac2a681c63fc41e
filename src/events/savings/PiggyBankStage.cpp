#include "events/savings/PiggyBankStage.h"
#include <cmath>

PiggyBankStage::PiggyBankStage(const GameEventComponent &details) : Stages(static_cast<int>(details.Rewards.size())) {
    Stage = std::clamp(details.PiggyBankLevel, std::min(1, Stages), Stages);
    IsFinishedEarly = details.PiggyBankLevel > Stages;
    if (Stage < 1) return;
    const GameEventPrize &prize = details.Rewards[static_cast<std::size_t>(Stage - 1)];
    SecondMilestone = prize.PointsNeeded;
    FirstMilestone = static_cast<std::int64_t>(std::nearbyint(0.75f * static_cast<float>(prize.PointsNeeded)));
    Points = std::min(details.Points, SecondMilestone);
    PackId = prize.PackId;
}
