#include "research/ResearchJobs.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "research/Research.h"
#include "research/ResearchEvents.h"
#include "research/Troop.h"
#include <QRegularExpression>

ResearchTimer::ResearchTimer(Node json) : HelpableTimer(json) {
    Fields{json}("type", TypeId)("level", Level);
    Description = ScriptLocalization::ResearchProgressBar()
                      .replace("{RESEARCH_NAME}", ResearchTypes::names(TypeId))
                      .replace("{LEVEL}", QString::number(Level));
}

TrainTroopsTimer::TrainTroopsTimer(Node json) : QueueTimer(json) {
    Fields{json}("type", Type)("tier", Tier)("amount", Amount);
    IsUpgrade = static_cast<bool>(json["upgradeFrom"]);
    Description =
        (IsUpgrade ? ScriptLocalization::UpgradeTroopProgressBar() : ScriptLocalization::TrainTroopsProgressBar())
            .replace("{TROOP_AMOUNT}", Utils::FormatNumber(Amount))
            .replace("{TROOP_TYPE}", TroopTypes::names(Type));
}

static QString WithAmount(QString text, std::uint32_t amount) {
    if (amount > 0) return text.replace("{AMOUNT}", Utils::FormatNumberKilo(amount));
    static const QRegularExpression unknown(" ?[:：]? ?\\{AMOUNT\\}"); // with the colon before it
    return text.remove(unknown);
}

HealTroopsTimer::HealTroopsTimer(Node json) : HelpableTimer(json) {
    Fields{json}("amount", Amount);
    Description = WithAmount(ScriptLocalization::HealProgressBar(), Amount);
}

LiberateTroopsTimer::LiberateTroopsTimer(Node json) : QueueTimer(json) {
    Fields{json}("amount", Amount);
    Description = WithAmount(ScriptLocalization::LiberationProgressBar(), Amount);
}

namespace Game {
PlayerJobs Jobs;
} // namespace Game

namespace GameManager {

bool ResearchesMaxLevelReached() {
    const auto &all = Game::m_Researches;
    const auto isKnown = [](const Research &research) { return research.MaxLevel > 0; };
    return std::ranges::any_of(all, isKnown)
           && std::ranges::all_of(all, [](const Research &r) { return r.CurrentLevel >= r.MaxLevel; });
}

void SetResearchTimer(std::shared_ptr<ResearchTimer> timer) {
    InstallTimer(Game::Jobs.m_ResearchTimer, std::move(timer));
}

void SetTrainTimer(std::shared_ptr<TrainTroopsTimer> timer) { InstallTimer(Game::Jobs.m_TrainTimer, std::move(timer)); }

void SetHealTroopsTimer(std::shared_ptr<HealTroopsTimer> timer) {
    if (InstallTimer(Game::Jobs.m_HealTroopsTimer, std::move(timer))) UpdateHealTroopsTimer();
}

void SetAvAHealTroopsTimer(std::shared_ptr<HealTroopsTimer> timer) {
    timer->IsAvAHeal = true;
    if (InstallTimer(Game::Jobs.AvAHealTimer, std::move(timer))) UpdateHealTroopsTimer();
}

void SetLiberateTroopsTimer(std::shared_ptr<LiberateTroopsTimer> timer) {
    if (InstallTimer(Game::Jobs.LiberateTroopsTimer, std::move(timer))) UpdateLiberatedTroopsTimer();
}

} // namespace GameManager
