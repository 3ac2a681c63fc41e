#include "marches/MarchCommands.h"
#include "alliances/AllianceRequests.h"
#include "bonuses/Booster.h"
#include "city/City.h"
#include "city/Embassy.h"
#include "commanders/CommanderCommands.h"
#include "core/device/SoundManager.h"
#include "items/ItemEvents.h"
#include "items/ItemRequests.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "map/MapObjects.h"
#include "marches/MarchEvents.h"
#include "marches/MarchRefusal.h"
#include "marches/MarchRequests.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"
#include "marches/selection/MarchPlan.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include <charconv>

using March::Type;
namespace Texts = ScriptLocalization;

namespace {

// The servers expect the numbers of a march as strings.
json::value AsText(double number) {
    char digits[64];
    const auto end =
        std::to_chars(std::begin(digits), std::end(digits), static_cast<float>(number), std::chars_format::fixed);
    return json::string(digits, static_cast<std::size_t>(end.ptr - digits));
}

// Tells the player why the servers refused a march. The reasons for one type of march exclude each other.
void ShowMarchRefusal(Type type, const QString &reason) {
    const auto says = [&reason](const char *part) { return reason.contains(QLatin1String(part)); };
    const bool isRally = type == Type::RallyJoin, isReinforcement = type == Type::Reinforce;
    bool isTold = true;
    if ((isRally && says("March size is bigger than troops capacity"))
        || (isReinforcement && says("March size is bigger than troop capacity")))
        UINotification::ShowFailure(Texts::MarchSizeBiggerThanCapacityTitle(),
                                    Texts::MarchSizeBiggerThanCapacityMessage());
    else if (isRally && says("ER_DUP_ENTRY"))
        UINotification::ShowFailure(Texts::OneRallyMarchTitle(), Texts::OneRallyMarchMessage());
    else if (isReinforcement && (says("ER_DUP_ENTRY") || says("Already sent")))
        UINotification::ShowFailure(Texts::ActionNotCompleted(), Texts::OneReinforceMarchMessage());
    else
        isTold = false;
    if (says("Target is not in the same kingdom")) {
        UINotification::ShowFailure(Texts::ActionNotCompleted(), type == Type::Trade
                                                                     ? Texts::SendResourcesErrorNotSameKingdom()
                                                                     : Texts::SendMarchNotSameKingdom());
    } else if (says("Event not active")) {
        UINotification::ShowFailure(Texts::ActionNotCompleted(), Texts::SuperWonderEventEndedError());
    } else if (!isTold) {
        ShowNotCompleted();
    }
}

// Attacking, scouting, reinforcing or joining a rally ends the peace shield, and may begin a war frenzy, in which the
// troops fight better for a while.
void JoinWar() {
    Game::RemoveActiveBooster(Booster::peaceShield);
    const auto *seconds =
        Game::WarFrenzyDurations.Find(static_cast<std::uint32_t>(Game::GetBuildingLevel(BuildingsTypes::CASTLE)));
    if (GameManager::IsWarFrenzyOn && seconds)
        Game::AddActiveBoostWarFrenzy(Booster(*seconds, Game::WarFrenzyBonusValue, Booster::warFrenzyBooster, false));
    GameManager::OnRefreshActiveBoosts();
}

bool IsWarlike(Type type) {
    return type == Type::Attack || type == Type::Scout || type == Type::Reinforce || type == Type::RallyJoin;
}

Routine<bool> IStartMarch(json::object body, Type type, bool isRallyFort = false) {
    const Response response = co_await RequestManager::StartMarch(std::move(body));
    if (!response.IsOk()) {
        ShowFailure(response, [&] {
            ShowMarchRefusal(type,
                             response.Message() ? QString::fromStdString(ToText(*response.Message())) : QString());
        });
        co_return false;
    }
    if (IsWarlike(type) && !(type == Type::RallyJoin && isRallyFort)) JoinWar();
    if (type == Type::RallyJoin || type == Type::Reinforce) GameManager::OnUpdateRallyWindow();
    co_return true;
}

QString NameOfFort(const WorldTile &tile) {
    const auto *fort = tile.As<MonsterFortCacheResource>();
    if (!fort || fort->Type == FortDetails::Type::Guardian) return fort ? fort->Name() : QString();
    return Texts::FortLevelTitlePopUp()
        .replace("{LEVEL}", QString::number(fort->Level))
        .replace("{FORT}", fort->Name());
}

// A rally against a fort doesn't end the peace shield.
Routine<bool> IStartRally(json::object body, bool isRallyFort, WorldTile target) {
    const Response response = co_await RequestManager::StartRally(std::move(body));
    if (response.IsOk()) {
        if (!isRallyFort) JoinWar();
    } else {
        ShowFailure(response, [fort = isRallyFort ? NameOfFort(target) : QString()] {
            if (fort.isEmpty()) return ShowNotCompleted();
            UINotification::ShowFailure(
                Texts::Notice(),
                Texts::OneRallyPerPlayerPerAllianceMessageMonsterFort().replace("{MONSTER_FORT}", fort));
        });
    }
    co_return response.IsOk();
}

Routine<> ICancelRally() {
    const Response response = co_await SendCommand(RequestManager::CancelStartRally());
    if (response.IsOk()) GameManager::EndStartRallyTimer(static_cast<std::uint64_t>(Game::m_User->Id));
}

Routine<> IReleaseReinforcingMember(int memberId, int wonderId) {
    const Response response = co_await SendCommand(RequestManager::ReleaseReinforcingMember(memberId, wonderId));
    if (response.IsOk()) GameManager::OnUpdateReinforcements();
}

} // namespace

namespace GameManager {

Routine<bool> StartMarch(const March::Plan &plan) {
    SendEquipment(); // commanders can't change it on the way
    const GridPosition to = plan.Destination();
    json::object body{{"troops", plan.Troops.ToJson()},
                      {"finishCoordinateX", AsText(to.x)},
                      {"finishCoordinateY", AsText(to.y)},
                      {"marchTime", AsText(plan.Seconds())},
                      {"type", AsText(static_cast<int>(plan.Type))},
                      {"usedAutoSelect", "False"},
                      {"useCommander", plan.CommanderId},
                      {"isResourceCenter", plan.Order.IsResourceCenterGather}};
    if (GameTutorial::IsGameTutorialActive()) body["onboarding"] = true;
    return IStartMarch(std::move(body), plan.Type, plan.Order.IsRallyFort);
}

Routine<bool> StartTradeMarch(GridPosition to, double duration, json::object resources) {
    return IStartMarch({{"resources", std::move(resources)},
                        {"finishCoordinateX", AsText(to.x)},
                        {"finishCoordinateY", AsText(to.y)},
                        {"marchTime", AsText(duration)},
                        {"type", AsText(static_cast<int>(Type::Trade))}},
                       Type::Trade);
}

Routine<bool> StartScout(GridPosition place) {
    SoundManager::PlayScoutingSound();
    return IStartMarch({{"finishCoordinateX", AsText(place.x)},
                        {"finishCoordinateY", AsText(place.y)},
                        {"type", AsText(static_cast<int>(Type::Scout))}},
                       Type::Scout);
}

Routine<bool> StartRally(const March::Plan &plan) {
    SendEquipment(); // commanders can't change it on the way
    const GridPosition to = plan.Destination();
    json::object body{{"minutes", AsText(plan.RallyMinutes)},
                      {"troops", plan.Troops.ToJson()},
                      {"x", AsText(to.x)},
                      {"y", AsText(to.y)},
                      {"usedAutoSelect", "False"},
                      {"useCommander", plan.CommanderId}};
    if (plan.RecommendedTroops) body["recommendedTroops"] = plan.RecommendedTroops;
    return IStartRally(std::move(body), plan.Order.IsRallyFort, *plan.Order.Target);
}

void CancelRally() {
    const auto gathers = [] { return Game::GetRallyToJoin(static_cast<std::uint64_t>(Game::m_User->Id)) != nullptr; };
    // "OK" beside "Cancel" would leave open which of them cancels the rally.
    UIWindowGeneralPopup::Confirm(
        Texts::CancelRallyTitle(), Texts::CancelRallyMessage(), [] { StartRoutine(ICancelRally()); },
        Premise(gathers, UpdateRally, UpdateMarchMenu), Texts::CancelRallyTitle());
}

void StartMarchRecall(const Item &item, std::uint64_t marchId, bool getAndUse, bool isAllianceMarch) {
    StartRoutine(SendCommand(RequestManager::UseItemMarchRecall(item.Id(), marchId, isAllianceMarch, getAndUse)));
}

void StartGatheringRecall(std::uint64_t gatheringId) {
    StartRoutine(SendCommand(RequestManager::StartGatheringRecall(gatheringId)));
}

void RecallAllianceGather() { StartRoutine(SendCommand(RequestManager::StartAllianceGatheringRecall())); }

void RecallReinforcements(int playerId, int wonderId) {
    StartRoutine(SendCommand(RequestManager::RecallReinforcements(playerId, wonderId != 0, wonderId)));
}

void SendReinforcementsHome(int wonderId) {
    const auto areThere = [wonderId] {
        const ReinforcementsManager &known = Game::Reinforcements;
        return !(wonderId ? known.WonderReinforcements : known.ReinforcementsReceived).empty();
    };
    UIWindowGeneralPopup::Confirm(
        Texts::Notice(), Texts::SendReinforcementsHomePopUpMessage(),
        [wonderId] { StartRoutine(ISendReinforcementsHome(wonderId)); }, Premise(areThere, OnUpdateReinforcements));
}

Routine<> ISendReinforcementsHome(int wonderId) {
    const Response response = co_await SendCommand(RequestManager::SendReinforcementsHome(wonderId));
    if (response.IsOk() && wonderId == 0) Game::EmbassyDetails.ReleaseTroops();
}

void ReleaseReinforcingMember(int memberId, int wonderId) {
    StartRoutine(IReleaseReinforcingMember(memberId, wonderId));
}

void ReleaseRallyMember(int memberId) { StartRoutine(SendCommand(RequestManager::ReleaseRallyMember(memberId))); }

void ShowSelectMarchTroopsWindowUIButton(Type type, const WorldTile &target, bool isResourceCenterGather) {
    if (!CheckMarchesLeft()) return;
    OpenWindowSelectTroops({.Type = type, .Target = target, .IsResourceCenterGather = isResourceCenterGather});
}

void ShowSelectMarchForMonumentGathering(const WorldTile &monument, int neededLoad, std::int64_t end) {
    if (!CheckMarchesLeft()) return;
    OpenWindowSelectTroops({.Type = Type::Gather,
                            .Target = monument,
                            .IsMonumentGather = true,
                            .MonumentLoadNeeded = neededLoad,
                            .MonumentEnd = end});
}

} // namespace GameManager
