#include "marches/selection/MarchPlan.h"
#include "bonuses/Bonuses.h"
#include "city/City.h"
#include "city/construction/Requirements.h"
#include "commanders/Commander.h"
#include "commanders/Hero.h"
#include "core/ServerClock.h"
#include "core/utils/Constants.h"
#include "events/GameEvent.h"
#include "map/MapDefinitions.h"
#include "map/MapObjects.h"
#include "map/Monsters.h"
#include "marches/MarchWay.h"
#include "marches/Rally.h"
#include "marches/selection/CommanderChoice.h"
#include "research/PlayerTroops.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"
#include "state/User.h"

namespace March {

void Plan::DeriveType() {
    Type = Order.Type;
    if (Type != Type::None) return;
    const int alliance = Game::m_User->AllianceId;
    if (TargetAs<MonsterCacheResource>())
        Type = Type::AttackMonster;
    else if (const auto *building = TargetAs<BuildingCacheResource>())
        Type = building->AllianceID == alliance && alliance > 0 ? Type::Reinforce : Type::Attack;
    else if (const auto *point = TargetAs<GatherPointCacheResource>())
        Type = point->OwnerName.isEmpty() ? Type::Gather : Type::Attack;
    else if (TargetAs<GatheringCacheResource>())
        Type = Type::Attack;
}

bool Plan::CostsStamina() const {
    return Type == Type::AttackMonster || Type == Type::RallyFortStart
           || (Type == Type::RallyJoin && Order.IsRallyFort);
}

static bool IsInSuperKingdom(GridPosition place) {
    return Game::m_Kingdoms.GetRealKingdomId(place) == Game::SuperKingdom.RealKingdomID;
}

int Plan::StaminaCost() const {
    using Kingdom = KingdomsHandler::MonsterKingdomType;
    if (!CostsStamina()) return 0;
    if (Type == Type::AttackMonster) {
        int cost = Game::Monsters.Of(IsInSuperKingdom(Destination()) ? Kingdom::Super : Kingdom::Normal).StaminaCost;
        for (const GameEvent &event : Game::m_GameEvents)
            if (event.IsRunning() && Game::ServerNow() <= event.ClaimByDate) cost += event.GetMonsterExtraStaminaCost();
        return cost;
    }
    int type = 1, level = 1;
    const Rally *rally = Game::GetRally(Order.Rally);
    if (rally && rally->Target.Type == ReportTargetType::Fort)
        type = static_cast<int>(MonsterFortCacheResource::GetFortType(rally->Target.TargetSpecificType)),
        level = rally->Target.TargetLevel;
    else if (const auto *fort = TargetAs<MonsterFortCacheResource>(); fort && !rally)
        type = static_cast<int>(fort->Type), level = fort->Level;
    return Game::Forts.GetFortLevelDetails(type, level).StaminaCost;
}

bool Plan::CanPayStamina() const { return StaminaCost() <= Game::HeroHandler.Stamina.Amount(); }

const Commander *Plan::Leader() const { return Game::CommandersHandler.GetCommander(CommanderId); }

GridPosition Plan::Destination() const {
    if (const Rally *rally = Game::GetRally(Order.Rally)) return rally->Owner.Coordinates;
    return Order.Target ? Order.Target->Coordinates : GridPosition();
}

double Plan::Seconds() const {
    const double slowest = Troops.SlowestSpeed();
    if (slowest <= 0) return 0;
    const GridPosition to = Destination();
    const DisplayPosition shown = Game::m_Kingdoms.GetKingdomDisplayGridPosition(to);
    const bool isToWonder = std::ranges::any_of(
        Game::WonderTiles, [shown](const WonderTile &wonder) { return wonder.Position() == shown; });
    const float speed =
        Game::m_Bonuses.GetCommanderMarchRealSpeed(static_cast<float>(slowest), Leader(), Type, isToWonder);
    const double seconds = GetMarchTotalTimePreview(Game::m_User->GridPosition(), to, speed);
    return GameTutorial::IsGameTutorialActive() ? seconds / 3 : seconds;
}

std::uint32_t Plan::Capacity() const {
    const std::uint32_t capacity = Game::m_Bonuses.GetRealMarchSize(Game::City.m_MarchSize, Leader());
    if (const Rally *rally = Game::GetRally(Order.Rally)) return std::min(capacity, rally->GetFreeRoom());
    return Order.MaxTroops == 0 ? capacity : std::min(capacity, Order.MaxTroops);
}

std::int64_t Plan::Load() const {
    return static_cast<std::int64_t>(static_cast<double>(Troops.Load())
                                     * (100 + Game::m_Bonuses.GetBonusTroopLoad(Leader())) / 100);
}

// A tenth more than there is, so that nothing stays behind.
std::int64_t Plan::LoadToCarry() const {
    const auto withReserve = [](double amount) { return static_cast<std::int64_t>(amount * 1.1); };
    if (Order.IsMonumentGather) return Order.MonumentLoadNeeded + 1;
    if (const auto *point = TargetAs<GatherPointCacheResource>())
        return withReserve(point->ResourceQuantity) * WeightOf(ResourceOfTarget());
    if (const auto *center = TargetAs<ResourceCenterCacheResource>()) return withReserve(center->AmountLeft);
    return 0;
}

int Plan::ResourceOfTarget() const {
    if (const auto *center = TargetAs<ResourceCenterCacheResource>()) return center->ResourceId;
    return Order.Target && Order.Target->cacheResource ? Order.Target->cacheResource->MapResourceId : 0;
}

double Plan::Odds() const {
    const auto *monster = TargetAs<MonsterCacheResource>();
    const TroopsData *troops = monster && !IsInSuperKingdom(Destination())
                                   ? Game::Monsters.DefaultMonsters.GetMonsterTroops(monster->Level)
                                   : nullptr;
    return troops ? Troops.Strength() / std::max(1., TroopSelection::StrengthOf(*troops)) : -1;
}

std::int64_t WeightOf(int resource) {
    return resource == ResourcesTypes::GOLDKVK ? Constants::GOLD_TILE_RESOURCE_MODIFIER : 1;
}

std::int64_t LargestLoad(int resource) {
    Plan plan;
    if (const Commander *leader = FindCommanderByGatheringBonuses(resource)) plan.CommanderId = leader->CommanderID;
    plan.Troops.SetTroops(Game::UserTroops.Value(), true);
    plan.Troops.SetCapacity(plan.Capacity());
    plan.Troops.FillToCarry(std::numeric_limits<int>::max(), Game::m_Bonuses.GetBonusTroopLoad(plan.Leader()));
    return plan.Load() / WeightOf(resource);
}

int RallySize() {
    const Requirements &levels = Game::m_Requirements;
    return levels.BuildRequirementsData.GetHallOfWarRallyCapacity(Game::GetBuildingLevel(BuildingsTypes::HALL_OF_WAR))
           + levels.ResearchRequirementsData.GetAttackRallyCapacity()
           + static_cast<int>(Game::m_Bonuses.GetBonusValue(Bonuses::AttackRallyCapacity, false));
}

} // namespace March
