#include "marches/MilitaryManager.h"
#include "ava/AvACommands.h"
#include "ava/AvAEvents.h"
#include "bonuses/Booster.h"
#include "city/City.h"
#include "core/ChangeEvents.h"
#include "events/EventChangeEvents.h"
#include "events/KingdomEvents.h"
#include "items/BoostUse.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/CellSubscriptionManager.h"
#include "map/KingdomTile.h"
#include "map/MapCommands.h"
#include "map/MapDoors.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchCommands.h"
#include "marches/MarchEvents.h"
#include "marches/MarchRefusal.h"
#include "marches/selection/SelectTroops.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/UIWindowGeneralPopupToggle.h"

using GameManager::ShowGeneralModal;
using March::Type;
namespace Texts = ScriptLocalization;

namespace {

using Action = std::function<void()>;

bool Runs(const char *boost) {
    return std::ranges::any_of(GameManager::RunningBoosts(), [boost](const Booster &known) { return known.Is(boost); });
}

} // namespace

namespace MilitaryManager {

void AskForShield(Action proceed) {
    const auto castleLevel = static_cast<std::uint32_t>(Game::GetBuildingLevel(BuildingsTypes::CASTLE));
    const std::uint32_t frenzy = GameManager::IsWarFrenzyOn ? Game::WarFrenzyDurations.Get(castleLevel) : 0; // seconds
    const QString duration = Utils::FormatTimeFriendlyWithSeconds(frenzy);
    const QString effect = frenzy == 0 ? Texts::ActiveShieldPopUpDescription()
                                       : Texts::ActiveShieldPopUpDescription1() + "\n\n"
                                             + Texts::ActiveShieldPopUpDescription2().replace("{TIME}", duration);
    if (Runs(Booster::peaceShield))
        UIWindowGeneralPopup::Confirm(Texts::ActiveShieldPopUp(), effect, std::move(proceed));
    else if (frenzy == 0 || Runs(Booster::warFrenzyBooster))
        proceed();
    else
        UIWindowGeneralPopupToggle::ConfirmUnlessDisabled(
            Texts::ActivateWarFrenzyPopUp(),
            Texts::ActivateWarFrenzyPopUpDescription1().replace("{TIME}", duration) + "\n\n"
                + Texts::ContinueQuestion(),
            std::move(proceed), "showWarFrenzyPopup");
}

void ShowAttackWindow(Type type, const WorldTile &target) {
    if (March::CheckAllowed(type, target)) GameManager::OpenWindowSelectTroops({.Type = type, .Target = target});
}

void StartScout(const WorldTile &target) {
    if (!March::CheckAllowed(Type::Scout, target)) return;
    AskForShield([tile = target]() mutable {
        tile.UpdateFrom(CellSubscriptionManager::GridToCell(tile.Coordinates)); // it may have changed meanwhile
        if (March::CheckTarget(Type::Scout, tile)) MapDoors::OpenScouting(tile);
    });
}

void ShowRallyWindow(const WorldTile &target) {
    if (March::CheckAllowed(Type::RallyStart, target))
        GameManager::OpenWindowSelectTroops({.Type = Type::RallyStart, .Target = target});
}

void ShowRallyFortWindow(const WorldTile &target) {
    if (March::CheckAllowed(Type::RallyFortStart, target))
        GameManager::OpenWindowSelectTroops({.Type = Type::RallyFortStart, .Target = target, .IsRallyFort = true});
}

void ShowReinforceWindow(GridPosition targetCoordinates, std::uint32_t freeRoom) {
    if (!GameManager::CheckMarchesLeft()) return;
    if (freeRoom == 0)
        return UINotification::ShowFailure(Texts::MarchSizeBiggerThanCapacityTitle(),
                                           Texts::MarchSizeBiggerThanCapacityMessage());
    GameManager::OpenWindowSelectTroops(
        {.Type = Type::Reinforce, .Target = WorldTile(targetCoordinates), .MaxTroops = freeRoom});
}

// ---- Teleport

namespace {

using Teleport = BaseItemTeleport::Type;

// During a war of kingdoms, the player may move to those that take part; otherwise only back home.
bool EventAllows(int destination) {
    const User &user = *Game::m_User;
    const int home = user.MyOrOriginalRealKingdom();
    const auto isWar = [home](const GameEvent &event) {
        return event.GameEventScope == GameEvent::EventScope::KVKEvent && event.State() == GameEvent::EventState::Active
               && std::ranges::count(event.AllKingdoms, home) > 0;
    };
    const auto leadsThere = [&](const GameEvent &event) {
        return isWar(event) && event.IsKillEvent() && std::ranges::count(event.AllKingdoms, destination) > 0;
    };
    return Game::FindEvent(isWar) ? Game::FindEvent(leadsThere) != nullptr
                                  : home != user.KingdomId && home == destination;
}

bool MayMoveTo(int destination) {
    const User &user = *Game::m_User;
    return Game::m_Items.OwnsTeleport(Teleport::Beginner) || user.KingdomId == Game::SuperKingdom.RealKingdomID
           || EventAllows(destination) || user.MyOrOriginalRealKingdom() == destination
           || IsBattlefieldKingdom(destination);
}

bool IsSuperJump(int destination) {
    const int super = Game::SuperKingdom.RealKingdomID;
    return destination == super && Game::m_User->KingdomId != super;
}

// Whether only a Beginner Teleport leads there, and another one back.
bool IsOneWay(int destination) {
    const User &user = *Game::m_User;
    return destination != user.KingdomId && destination != user.MyOrOriginalRealKingdom()
           && destination != user.OriginalKingdomId && destination != Game::SuperKingdom.RealKingdomID
           && !IsBattlefieldKingdom(destination) && !EventAllows(destination);
}

// What the player should know before a teleport there; empty if it needs no question.
QString QuestionBefore(int destination) {
    if (IsOneWay(destination)) return Texts::TeleportToOtherKingdomQuestion();
    const User &user = *Game::m_User;
    const bool isWayHome = destination != user.KingdomId && destination == user.MyOrOriginalRealKingdom();
    const std::uint32_t left = Utils::GetTimeLeft(user.KingdomPass.ExpireAt); // then the servers move the city home
    if (!isWayHome || user.IsInAvABattlefield() || left > 3600) return {};
    return Texts::kingdomPassBoosterDescription() + "\n\n" + Texts::TimeLeft() + ": " + Utils::FormatTime(left);
}

} // namespace

void ConfirmLimitTeleport(GridPosition place, const Item &item, bool buyAndUse, const Premise &isPossible) {
    const auto go = [=] { GameManager::StartTeleport(place, item, buyAndUse); };
    const int destination = Game::m_Kingdoms.GetRealKingdomId(place);
    const auto askAndMove = [=] {
        const QString question = QuestionBefore(destination);
        if (question.isEmpty()) return go();
        const auto isAway = Premise::Unchanged([] { return Game::m_User->KingdomId; }, GameManager::OnRefreshUser);
        UIWindowGeneralPopup::Confirm(Texts::Teleport(), question, go, isPossible && isAway);
    };
    const auto askAndGo = [=] {
        if (!Game::m_User->IsInAvABattlefield() || IsBattlefieldKingdom(destination)) return askAndMove();
        const Premise staysThere([] { return Game::m_User->IsInAvABattlefield(); }, GameManager::OnRefreshUser);
        UIWindowGeneralPopup::Confirm(Texts::AvaEventLeaveBattlefieldConfirmationTitle(),
                                      Texts::AvaEventLeaveBattlefieldConfirmationText(), askAndMove,
                                      isPossible && staysThere);
    };
    if (destination != Game::m_User->KingdomId && item.As<BaseItemTeleport>()->TeleportType == Teleport::Beginner
        && !GameManager::CanTakeAllResources())
        GameManager::ShowLimitResourcesConfirmationPopup(Texts::BeginnerTeleportResourcesErrorText1Bold(), askAndGo,
                                                         isPossible);
    else
        askAndGo();
}

namespace {

bool IsOwned(const std::optional<Item> &item) { return item && item->ItemKind == ItemKind::MyItem; }

void ConfirmStartTeleport(GridPosition place, const Premise &isPossible) {
    const std::optional<Item> item = FindTeleportTo(place);
    if (IsOwned(item)) return ConfirmLimitTeleport(place, *item, false, isPossible);
    const Premise isNeeded([place] { return !IsOwned(FindTeleportTo(place)); }, GameManager::OnRefreshPlayerItems);
    ItemDoors::OfferItem([=] { ConfirmLimitTeleport(place, *item, true, isPossible); },
                         Texts::YouDoNotHaveATeleportItem(), item, isPossible && isNeeded);
}

} // namespace

std::optional<Item> FindTeleportTo(GridPosition place) {
    const ItemsHandler &items = Game::m_Items;
    const int destination = Game::m_Kingdoms.GetRealKingdomId(place);
    if (IsSuperJump(destination)) return items.FindTeleport(Teleport::Super);
    const bool isForBeginner = items.OwnsTeleport(Teleport::Beginner) && !IsBattlefieldKingdom(destination);
    return items.FindTeleport(isForBeginner ? Teleport::Beginner : Teleport::Advanced);
}

void StartTeleport(GridPosition place) {
    const int destination = Game::m_Kingdoms.GetRealKingdomId(place);
    const bool isSuperJump = IsSuperJump(destination);
    if (isSuperJump) {
        if (!SuperKingdomHelper::IsUserAllowed() || !SuperWonderGameEvent::IsActiveAndRunning()
            || !IsOwned(FindTeleportTo(place)))
            return MapDoors::ShowSuperKingdomNeeds(place);
    } else if (!MayMoveTo(destination)) {
        return ShowGeneralModal(Texts::Teleport(), Texts::CantTeleportToOtherKingdomsWithoutBeginnerTeleport());
    }
    // Until somebody settles there, the event ends that leads to another kingdom, or the alliance has no teleport left
    // for the battlefield.
    const auto isPossible = [=] {
        return !CellSubscriptionManager::GetMapCachedResourceForGridPosition(place)
               && (isSuperJump                         ? SuperWonderGameEvent::IsActiveAndRunning()
                   : IsBattlefieldKingdom(destination) ? Game::BattlefieldTeleportRefusal(place).first.isEmpty()
                                                       : MayMoveTo(destination));
    };
    const Premise premise(isPossible, CellSubscriptionManager::CellChanged, GameManager::UpdateEventPoints,
                          GameManager::OnUpdateAvAAllianceStats);
    const auto go = [=] { ConfirmStartTeleport(place, premise); };
    if (std::ranges::all_of(GameManager::m_PlayerIncomingMarches, &IncomingMarch::IsWonderMarch))
        go();
    else
        UIWindowGeneralPopup::Confirm(Texts::Teleport(), Texts::AreYouSureTeleportPopUp(), go, premise);
}

// ---- Recall

void HandleMarchRecallModal(const MarchingArmy &march, bool isAllianceMarch) {
    const Premise isOnItsWay(
        [timer = march.Timer, type = march.Timer->MarchType] { // the way back has the same timer
            return timer->MarchType == type && (!timer->IsKnown() || timer->TimeLeft() > 0);
        },
        GameManager::UpdateMarchMenu, GameManager::UpdateIncomingMarches, GameManager::UpdateRally,
        GameManager::OnRemoveRallyMember);
    const auto recall = [=, id = march.Id] {
        ItemDoors::UseOrGet(
            "marchRecall", Texts::YouDoNotHaveAMarchRecallItem(),
            [=](const Item &item, bool isBought) {
                GameManager::StartMarchRecall(item, id, isBought, isAllianceMarch);
            },
            isOnItsWay);
    };
    QString question = isAllianceMarch ? Texts::GarrisonSendIncomingMarchHome() : Texts::AreYouSureMarchRecallPopUp();
    if (const auto item = Game::m_Items.FindItem("marchRecall"); item && item->ItemKind == ItemKind::MyItem)
        question += "\n\n" + Texts::MarchRecallUseItemInfo().replace("{AMOUNT}", Utils::FormatNumber(item->Amount));
    const bool canWait = march.Type == Type::Gather && !GameManager::EnemyComesTo(march.Way.To());
    if (canWait) question += "\n\n" + Texts::MarchRecallGatherersInfo();
    UIWindowGeneralPopup::Confirm(Texts::MarchRecall(), question, recall, isOnItsWay);
}

} // namespace MilitaryManager
