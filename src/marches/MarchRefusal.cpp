#include "marches/MarchRefusal.h"
#include "ava/AvAGameEvent.h"
#include "city/City.h"
#include "core/ServerClock.h"
#include "localization/ScriptLocalization.h"
#include "map/CellSubscriptionManager.h"
#include "map/KingdomTile.h"
#include "map/MapObjects.h"
#include "map/PlayerMap.h"
#include "marches/MarchCounts.h"
#include "marches/MarchDoors.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "net/RequestManager.h"
#include "research/PlayerTroops.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;
using March::Type;

bool Game::IsCastleInReach(int level) { return std::abs(level - GetBuildingLevel(BuildingsTypes::CASTLE)) <= 10; }

namespace {

struct Refusal {
    QString title, text;
    bool isImportant = false; // shown in a window, not as a notice
    std::uint64_t toJoin = 0; // the rally that the player can join instead
};
using Why = std::optional<Refusal>;

void Show(const Refusal &why) {
    if (why.isImportant)
        GameManager::ShowGeneralModal(why.title, why.text);
    else
        UINotification::ShowFailure(why.title, why.text);
}

struct Target {
    const WorldTile &tile;
    const CastleCacheResource *castle = tile.As<CastleCacheResource>();
    const WonderCacheResource *wonder = tile.As<WonderCacheResource>();
    const MonsterFortCacheResource *fort = tile.As<MonsterFortCacheResource>();

    bool IsProtected() const {
        return castle ? castle->HasShield : wonder && wonder->Status == WonderCacheResource::WonderStatus::Protected;
    }
    bool IsInReach() const { return !castle || Game::IsCastleInReach(castle->Level); }
};

// Cities are compared by their owners, because they can move; everything else by its place.
bool IsOn(const RallyTarget &rally, const Target &target) {
    if (target.castle)
        return rally.Type == ReportTargetType::Player && rally.ID == static_cast<std::uint64_t>(target.castle->OwnerID);
    return rally.Type == (target.wonder ? ReportTargetType::Wonder : ReportTargetType::Fort)
           && rally.Coordinates == target.tile.Coordinates;
}

// Armies stay in their kingdom.
Why WhyTooFar(const WorldTile &tile) {
    if (Game::m_Kingdoms.GetRealKingdomId(tile.Coordinates) == Game::m_User->KingdomId) return {};
    return Refusal{Texts::Warning(), Texts::SendMarchNotSameKingdom()};
}

Why WhyProtected(const Target &target, bool isScout) {
    if (!target.IsProtected()) return {};
    if (target.wonder)
        return Refusal{Texts::Warning(),
                       Texts::ErrorWonderMarchProtected().replace("{BUILDING_NAME}", target.wonder->GetName())};
    return isScout ? Refusal{Texts::CantScoutUserHasShieldTitle(), Texts::CantScoutUserHasShieldDescription()}
                   : Refusal{Texts::CantAttackUserHasShieldTitle(), Texts::CantAttackUserHasShieldDescription()};
}

Why WhyNoRally(const Target &target) {
    const auto &user = *Game::m_User;
    const auto &rallies = Game::Marches.OffensiveRallies;
    if (!Game::HasBuilding(BuildingsTypes::HALL_OF_WAR))
        return Refusal{Texts::RallyPointNoBuildingTitle(), Texts::RallyPointNoBuildingMessage()};
    if (!user.IsInAlliance())
        return Refusal{Texts::RallyJoinAlliancePopUpTitle(), Texts::RallyJoinAlliancePopUpMessage()};
    if (target.castle && target.castle->Level <= 14 && target.castle->AllianceID <= 0)
        return Refusal{Texts::RallyTargetNoAllianceTitle(), Texts::RallyTargetNoAllianceMessage()};
    if (rallies.Find(static_cast<std::uint64_t>(user.Id)))
        return Refusal{Texts::OneRallyPerPlayerTitle(), Texts::OneRallyPerPlayerMessage()};
    const auto known = std::ranges::find_if(rallies, [&](const auto &entry) {
        return static_cast<int>(entry.second.Owner.AllianceId) == user.AllianceId && IsOn(entry.second.Target, target);
    });
    if (known != rallies.end())
        return Refusal{.title = Texts::OneRallyPerPlayerPerAllianceTitle(),
                       .text = target.castle || target.wonder ? Texts::OneRallyPerPlayerPerAllianceMessage()
                                                              : Texts::OneRallyPerMonsterPerAllianceMessage(),
                       .toJoin = known->first};
    if (Why why = WhyProtected(target, false)) return why;
    if (const int left = March::SecondsLeftToRally(target.tile); left && left < Rally::preparations[0] * 60)
        return Refusal{Texts::ActionNotCompleted(), Texts::RallyMonsterFortLeavesText()};
    return {};
}

Why WhyNoAttack(const Target &target, bool isScout) {
    if (Why why = WhyProtected(target, isScout)) return why;
    if (target.wonder && !Game::m_User->IsInAlliance())
        return Refusal{Texts::Error(),
                       (isScout ? Texts::WonderNoticeNoAllianceScout() : Texts::WonderNoticeNoAllianceAttack())
                           .replace("{BUILDING_NAME}", Game::GetWonderName(target.wonder->TypeId)),
                       true};
    return {};
}

Why WhyNoMarchLeft() {
    if (MarchManager::NrOfAvailableMarchesLeft() > 0) return {};
    const bool isSlotFree = MarchManager::NrOfActiveMarches() < Game::City.m_ActiveMarchesCapacity;
    return isSlotFree // but the commanders are away or prisoners
               ? Refusal{Texts::NoCommanderAvailableErrorTitle(), Texts::NoCommanderAvailableErrorText(), true}
               : Refusal{Texts::MaxMarchCapacityReached(), Texts::MaxMarchCapacityReachedDescription(), true};
}

Why WhyNot(Type type, const Target &target) {
    const bool isRally = type == Type::RallyStart || type == Type::RallyFortStart, isScout = type == Type::Scout;
    Why why = WhyTooFar(target.tile);
    if (!why && target.wonder) why = WhyProtected(target, isScout); // nothing else that is missing would help
    if (!why && isRally) why = WhyNoRally(target);
    if (!why && !target.IsInReach()) why = {Texts::AttackLimitPopupTitle(), Texts::AttackLimitPopupText()};
    if (!why && !isRally) why = WhyNoAttack(target, isScout);
    if (!why) why = WhyNoMarchLeft();
    if (!why && isScout && Game::GetResearchLevel(ResearchTypes::Military_Scout) < 1)
        why = {Texts::ConditionsNotMet(), Texts::ResearchScouting() + "\n\n" + Texts::ResearchScoutingDescription(),
               true};
    return why;
}

} // namespace

// Whether such a march can lead there at all.
static bool IsTarget(Type type, const WorldTile &tile) {
    if (!tile.cacheResource) // unknown until its cell is loaded
        return !CellSubscriptionManager::IsLoaded(CellSubscriptionManager::GridToCell(tile.Coordinates));
    const auto *building = tile.As<BuildingCacheResource>();
    const auto *wonder = tile.As<WonderCacheResource>();
    const auto *gathering = tile.As<GatheringCacheResource>();
    const int holder = building ? building->AllianceID : gathering ? gathering->UserAllianceId : 0;
    const bool isOurs = wonder ? wonder->IsHeldByAllies() : holder > 0 && holder == Game::m_User->AllianceId;
    switch (type) {
    case Type::Gather:
        return tile.As<GatherPointCacheResource>() || tile.As<ResourceCenterCacheResource>();
    case Type::AttackMonster:
        return tile.As<MonsterCacheResource>();
    case Type::RallyFortStart:
        return tile.As<MonsterFortCacheResource>();
    case Type::Reinforce:
        return building && isOurs;
    default:
        return !isOurs && (building || gathering || tile.TileSpriteType == TileSpriteType::Wagon);
    }
}

bool GameManager::CheckMarchesLeft() {
    const Why why = WhyNoMarchLeft();
    if (why) Show(*why);
    return !why;
}

int March::SecondsLeftToRally(const WorldTile &target) {
    std::optional<DateTime> end;
    if (const auto *fort = target.As<MonsterFortCacheResource>(); fort && fort->HasExpireTimer()) end = fort->ExpireAt;
    using enum WonderCacheResource::WonderStatus;
    if (const auto *wonder = target.As<WonderCacheResource>(); wonder && wonder->Status == Contested)
        end = wonder->ExpireAt; // then it is protected
    if (const AvAGameEvent *battle = Game::AvAEventAt(target.Coordinates); battle && Game::m_User->IsInAvABattlefield())
        end = battle->StageEnd(AvAGameEvent::Stage::Battle);
    return end ? std::max(1, static_cast<int>(ToSeconds(*end - Game::ServerNow()))) : 0;
}

void March::ShowTargetChanged() { UINotification::ShowFailure(Texts::Notice(), Texts::MarchTargetChanged()); }

bool March::CheckTarget(Type type, const WorldTile &target) {
    Why why = WhyTooFar(target);
    if (!why && !IsTarget(type, target)) {
        ShowTargetChanged();
        return false;
    }
    const bool isPeaceful = type == Type::Gather || type == Type::Reinforce,
               isRally = type == Type::RallyStart || type == Type::RallyFortStart;
    if (!why && isRally) why = WhyNoRally({target}); // an ally may have been faster
    if (!why && !isPeaceful) why = WhyNoAttack({target}, type == Type::Scout);
    if (why) Show(*why);
    return !why;
}

bool March::IsAllowed(Type type, const WorldTile &target) { return !WhyNot(type, {target}); }

bool March::CheckAllowed(Type type, const WorldTile &tile) {
    const Target target{tile};
    const Why why = WhyNot(type, target);
    if (!why) return true;
    if (!target.IsInReach())
        RequestManager::LogMetric("AttackLimit", {{"userLevel", Game::GetBuildingLevel(BuildingsTypes::CASTLE)},
                                                  {"targetLevel", target.castle->Level},
                                                  {"marchType", NameOf(type)}});
    Show(*why);
    if (why->toJoin) MarchDoors::OpenRally(why->toJoin);
    return false;
}
