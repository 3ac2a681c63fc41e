#include "items/speedups/JobDisplay.h"
#include "alliances/AllianceState.h"
#include "city/City.h"
#include "commanders/PlayerItems.h"
#include "marches/MarchTimers.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/User.h"

template<class T> static const T *As(const QueueTimer &timer) { return dynamic_cast<const T *>(&timer); }

static const char *MarchIcon(March::Type type) {
    using enum March::Type;
    switch (type) {
    case Scout:
    case ScoutReturn:
        return "scout_icon";
    case Gather:
    case Trade:
    case ReturningTrade:
        return "gather_icon";
    case Reinforce:
    case ReturningReinforce:
        return "queue_reinforce_icon";
    case Rally:
        return "queue_rally_icon";
    default:
        return "attack_icon";
    }
}

namespace JobDisplay {

const char *IconOf(const QueueTimer &timer) {
    if (const auto *building = As<UpgradeBuildingTimer>(timer)) return building->IconName();
    if (const auto *training = As<TrainTroopsTimer>(timer))
        return training->IsUpgrade ? "upgrade_troops_icon" : "train_icon";
    if (const auto *march = As<MarchTimer>(timer)) return MarchIcon(march->MarchType);
    if (const auto *healing = As<HealTroopsTimer>(timer)) return healing->IsAvAHeal ? "ava_heal_troops" : "heal_icon";
    if (As<ResearchTimer>(timer)) return "research_icon";
    if (As<GatheringTimer>(timer)) return "gather_icon";
    if (As<StartRallyTimer>(timer)) return "queue_rally_icon";
    if (As<UpgradeHeroEquipmentTimer>(timer)) return "construction_icon";
    if (As<LiberateTroopsTimer>(timer)) return "prison_icon";
    if (As<AllianceResearchTimer>(timer)) return "alliance_research_general";
    return "quest_icon";
}

bool CanRequestHelp(const QueueTimer &timer) {
    const auto *healing = As<HealTroopsTimer>(timer);
    const bool isHelpable = As<HelpableTimer>(timer) && !(healing && healing->IsAvAHeal);
    return isHelpable && !timer.isHelpRequested() && Game::m_User && Game::m_User->IsInAlliance();
}

double Progress(const QueueTimer &timer) {
    return timer.RealTime > 0 ? 1 - static_cast<double>(std::max(timer.TimeLeft(), 0)) / timer.RealTime : 0;
}

} // namespace JobDisplay
