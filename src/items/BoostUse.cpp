#include "items/BoostUse.h"
#include "bonuses/Booster.h"
#include "city/City.h"
#include "items/ItemCommands.h"
#include "items/ItemEvents.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/KingdomTerrain.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchEvents.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include <list>

namespace GameManager {

using Names = std::vector<QString>;

// Only one boost of the player's own troops and one against enemy troops can run at a time, and neither of them
// together with the antiscout boost.
Names ConflictsOf(const QString &boost) {
    static const Names strengths{Booster::troopAttackBooster, Booster::troopDefenseBooster,
                                 Booster::troopHealthBooster},
        weaknesses{Booster::troopAttackDebuffBooster, Booster::troopDefenseDebuffBooster,
                   Booster::troopHealthDebuffBooster};
    Names conflicts;
    for (const Names *group : {&strengths, &weaknesses}) {
        const bool isMember = std::ranges::find(*group, boost) != group->end();
        if (isMember || boost == Booster::antiscoutBooster)
            std::ranges::copy_if(*group, std::back_inserter(conflicts),
                                 [&](const QString &name) { return name != boost; });
        if (isMember) conflicts.push_back(Booster::antiscoutBooster);
    }
    return conflicts;
}

// Selects what a boost ends when it begins: those that conflict with it, and an earlier one of its own kind.
static auto IsEndedBy(const QString &boost) {
    Names names = ConflictsOf(boost);
    names.push_back(boost);
    return [names = std::move(names)](const Booster &other) {
        return std::ranges::find(names, other.BoosterName) != names.end();
    };
}

static std::list<Booster> underWay;

Subscription CountAsRunning(const Item &item) {
    const auto *boost = item.As<BaseItemBoost>();
    if (!boost) return {};
    underWay.emplace_back(item.Quantity(), boost->BonusValue, boost->BoostName, false);
    return Subscription([used = std::prev(underWay.end())] { underWay.erase(used); });
}

std::vector<Booster> RunningBoosts() {
    std::vector<Booster> running = Game::ActiveBoosts;
    std::erase_if(running, std::mem_fn(&Booster::Expired));
    for (const Booster &boost : underWay) {
        std::erase_if(running, IsEndedBy(boost.BoosterName));
        running.push_back(boost);
    }
    return running;
}

namespace {

bool IsHostile(March::Type type) {
    using enum March::Type;
    return type == Attack || type == Scout || type == ScoutReturn || type == ReturningAttack || type == Reinforce
           || type == ReturningReinforce;
}

bool TakesMarch(const Rally &rally) { return rally.CountsAsMarch && rally.Target.Type != ReportTargetType::Fort; }

bool HasTroopsAtWar() {
    return std::ranges::any_of(Game::Marches.Armies, [](const auto &march) { return IsHostile(march.Type); })
           || std::ranges::any_of(Game::Marches.OffensiveRallies,
                                  [](const auto &entry) { return TakesMarch(entry.second); })
           || !Game::Reinforcements.ReinforcementsSent.empty();
}

// The job that has begun too early for a boost of its speed or size: only its start counts.
std::shared_ptr<QueueTimer> JobTooEarlyFor(const QString &boost) {
    if (boost == "constructionSpeedBooster") return Game::GetFreeBuilder() ? nullptr : Game::GetFastestBuildTimer();
    if (boost == "researchSpeedBooster" && isResearchInProgress()) return Game::Jobs.m_ResearchTimer;
    if ((boost == "trainingSpeedBooster" || boost == "trainingCapacityBooster") && isTrainingTroopsInProgress())
        return Game::Jobs.m_TrainTimer;
    if (boost == "troopHealingSpeedBooster" && isHealingTroopsInProgress()) return Game::Jobs.m_HealTroopsTimer;
    return nullptr;
}

// Why a peace shield can't start now; empty if it can.
QString ShieldRefusal() {
    const auto isWar = [](const Booster &boost) { return boost.Is(Booster::warFrenzyBooster) && !boost.Expired(); };
    if (IsWarFrenzyOn && std::ranges::any_of(Game::ActiveBoosts, isWar))
        return ScriptLocalization::ItemPeaceShieldWarFrenzyActive();
    if (HasTroopsAtWar()) return ScriptLocalization::ItemPeaceShieldMarchesActive();
    if (Game::m_User->IsSuperKing()) return ScriptLocalization::SuperWonderErrorWonderKingCannotShield();
    if (Game::m_User->IsAKing()) return ScriptLocalization::ErrorWonderKingCannotShield();
    return {};
}

// The running boosts that would end if this one began.
std::vector<Booster> EndedBy(const QString &boost) {
    std::vector<Booster> ended = RunningBoosts();
    std::erase_if(ended, std::not_fn(IsEndedBy(boost)));
    return ended;
}

Names NamesOfEnded(const QString &boost) {
    Names names;
    for (const Booster &ended : EndedBy(boost)) names.push_back(ended.BoosterName);
    return names;
}

// What they would lose.
struct Loss {
    int seconds = 0;
    std::uint32_t percent = 0;
};
Loss LossTo(const QString &boost) {
    Loss loss;
    for (const Booster &ended : EndedBy(boost)) {
        loss.seconds += std::max(ended.TimeLeft(), 0);
        loss.percent += ended.BonusValue;
    }
    return loss;
}

// The question that names the boosts which would end.
QString ReplacementText(const QString &boost, const Names &ending) {
    const auto title = [&](std::size_t i) { return Localization::Text(ending[i] + "Title"); };
    if (boost != Booster::antiscoutBooster)
        return ScriptLocalization::ReplaceAttackDefenseBoostDescription().replace("{ACTIVE_BOOSTER}", title(0));
    if (ending.size() < 2)
        return ScriptLocalization::ReplaceBoostAntiscoutDescription().replace("{ACTIVE_BOOSTER}", title(0));
    return ScriptLocalization::ReplaceTwoBoostAntiscoutDescription()
        .replace("{ACTIVE_BOOSTER_1}", title(0))
        .replace("{ACTIVE_BOOSTER_2}", title(1));
}

} // namespace

Premise UntilBoostsChange(const Item &item) {
    const auto *boost = item.As<BaseItemBoost>();
    if (!boost) return {};
    const QString name = boost->BoostName;
    const auto isAsNow = [name, accepted = LossTo(name)] {
        const Loss loss = LossTo(name);
        return (name != Booster::peaceShield || ShieldRefusal().isEmpty()) && loss.percent <= accepted.percent
               && loss.seconds < accepted.seconds + 60; // the servers' times may differ a little
    };
    return Premise(isAsNow, UpdateMarchMenu, OnRefreshActiveBoosts);
}

void HandleBoostIfPossible(const Item &item, std::function<void()> action) {
    const QString &name = item.As<BaseItemBoost>()->BoostName;
    const bool isShield = name == Booster::peaceShield;
    if (const QString refusal = isShield ? ShieldRefusal() : QString(); !refusal.isEmpty())
        return ShowGeneralModal(ScriptLocalization::ItemPeaceShield(), refusal);
    if (name == Booster::allianceDonationsCapacity && !Game::m_User->IsInAlliance())
        return UINotification::ShowFailure(ScriptLocalization::NotInAllianceErrorTitle(),
                                           ScriptLocalization::NotInAllianceErrorText());

    const Premise isPossible = UntilFirstOrLast(item) && UntilBoostsChange(item);
    if (isShield && WarZone::IsTileInForest(Game::m_User->GridPosition())) {
        UIWindowGeneralPopup::Confirm(ScriptLocalization::NoShieldInForestPopupTitle(),
                                      ScriptLocalization::NoShieldInForestPopupText(), std::move(action), isPossible,
                                      ScriptLocalization::Use());
        return;
    }
    const bool isInPack = item.ItemKind == ItemKind::PromoPackItem; // which only leads to the store
    if (const auto job = JobTooEarlyFor(name); job && !isInPack && EndedBy(name).empty()) {
        UIWindowGeneralPopup::Confirm(job->Description, ScriptLocalization::BoostOnlyForNewJobs(), std::move(action),
                                      isPossible);
        return;
    }
    const Names ending = NamesOfEnded(name);
    if (ending.empty()) return action();
    const bool isSame = std::ranges::find(ending, name) != ending.end();
    UIWindowGeneralPopup::Confirm(
        isSame && isShield ? ScriptLocalization::ActiveShieldPopUp() : ScriptLocalization::ReplaceBoostPopUp(),
        !isSame    ? ReplacementText(name, ending)
        : isShield ? ScriptLocalization::ReplaceShieldDescription()
                   : ScriptLocalization::ReplaceBoostDescription(),
        std::move(action),
        isPossible && Premise::Unchanged([name] { return NamesOfEnded(name); }, OnRefreshActiveBoosts));
}

void StartBoost(const Item &item) {
    const auto &boost = *item.As<BaseItemBoost>();
    Game::AddActiveBoost(Booster(item.Quantity(), boost.BonusValue, boost.BoostName, false));
    for (const QString &name : ConflictsOf(boost.BoostName)) Game::RemoveActiveBooster(name);
    OnRefreshActiveBoosts();
    if (boost.BoostName != Booster::peaceShield) return;
    std::erase_if(m_PlayerIncomingMarches, [](const IncomingMarch &march) {
        const bool isOnCity =
            !march.IsWonderMarch && !Game::Marches.FindGathering(march.Way.To(), false); // others go on
        return isOnCity && (march.Type == March::Type::Scout || march.Type == March::Type::Attack);
    });
    UpdateIncomingMarches();
}

} // namespace GameManager
