#include "ava/AvACommands.h"
#include "ava/AvAEvents.h"
#include "ava/AvAGameEvent.h"
#include "ava/AvARequests.h"
#include "bonuses/Booster.h"
#include "core/ChangeEvents.h"
#include "events/EventChangeEvents.h"
#include "events/EventRequests.h"
#include "items/ItemRewards.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/celebration/UITriumph.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;

namespace {

void ShowRegistrationRefusal(const Response &response) {
    const QString reason = ReasonOf(response.Message());
    if (reason.contains("Alliance does not meet the creation date requirements"))
        UINotification::ShowFailure(Texts::AvaEventRegisterAgeErrorTitle(), Texts::AvaEventRegisterAgeErrorText());
    else
        ShowFailure(response);
}

Routine<bool> IRegister(std::vector<int> players, std::uint32_t slot, int allianceId) {
    const Response response =
        co_await RequestManager::RegisterAllianceToAvA(players, slot, static_cast<std::uint32_t>(allianceId));
    if (!response.IsOk()) {
        ShowFailure(response, [&] { ShowRegistrationRefusal(response); });
        co_return false;
    }
    if (allianceId)
        UINotification::Show(Texts::AvAEventRegisterSuccessNotificationTitle(),
                             Texts::AvAEventRegisterSuccessNotificationText(), "_empty");
    else
        UINotification::Show(Texts::AvAEventUpdateMembersNotificationTitle(),
                             Texts::AvAEventUpdateMembersNotificationText(), "_empty");
    if (Game::AvAEvent) Game::AvAEvent->AllianceSelectedSlot = slot;
    co_return true;
}

// The city's new position comes in a separate push, so wait a moment before opening the map.
Routine<> IEnter() {
    const Response response = co_await GameManager::WithInputBlocked(RequestManager::EnterBattlefield());
    if (!response.IsOk()) {
        GameManager::OnUpdateAvABattlefieldButton();
        co_return ShowFailure(response, ShowNotCompleted);
    }
    co_await Seconds(0.5);
    UIWindow::ShowClean();
    ScreenManager::Instance()->HideAll();
    Game::CheckAvAKingdomPass();
    co_await GameManager::GoToKingdomView();
    GameManager::OnRefreshUser();
    GameManager::OnUpdateAvABattlefieldButton();
}

Routine<> ILeave(int eventId) {
    const Response response = co_await GameManager::WithInputBlocked(RequestManager::LeaveBattlefield());
    AvAGameEvent *battle = Game::FindAvAEvent(eventId);
    if (response.IsOk() && battle && battle->EventId == eventId) battle->UserHasLeftBattlefield = true;
    GameManager::OnUpdateAvABattlefieldButton();
    if (!response.IsOk()) co_return ShowFailure(response, ShowNotCompleted);
    UINotification::Show(Texts::AvaEventLeaveBattlefieldNotificationTitle(),
                         Texts::AvaEventLeaveBattlefieldNotificationText(), "_empty");
}

} // namespace

namespace Game {

static bool IsChosen(int userId) { return std::ranges::count(RegisteredUsers, userId) > 0; }

void AddRegisteredMember(int userId, std::int64_t power) {
    if (IsChosen(userId)) return;
    RegisteredUsers.push_back(userId);
    MembersPower += power;
}

void RegisterUserToAvA(int userId, std::int64_t power) {
    AddRegisteredMember(userId, power);
    GameManager::OnUpdateAvAMembers(true);
}

void UnRegisterUserFromAva(int userId, std::int64_t power) {
    if (!IsChosen(userId)) return;
    std::erase(RegisteredUsers, userId);
    MembersPower -= power;
    GameManager::OnUpdateAvAMembers(true);
}

Routine<bool> RegisterToAvA(std::uint32_t slot, int allianceId) { return IRegister(RegisteredUsers, slot, allianceId); }

Routine<bool> UnregisterFromAvA() {
    const Response response =
        co_await RequestManager::UnRegisterAllianceFromAvA(static_cast<std::uint32_t>(m_User->AllianceId));
    if (response.IsOk())
        UINotification::Show(Texts::AvAEventUnregisterNotificationTitle(), {}, "_empty");
    else
        ShowFailure(response, ShowNotCompleted);
    co_return response.IsOk();
}

Routine<bool> SetAvATimeSlot(std::uint32_t slot) {
    const Response response = co_await RequestManager::SetAvATimeSlot(slot);
    if (!response.IsOk()) {
        ShowFailure(response, ShowNotCompleted);
        co_return false;
    }
    if (AvAEvent) AvAEvent->AllianceSelectedSlot = slot;
    UINotification::Show(Texts::AvAUpdateBattleTimeslotSuccessTitle(), Texts::AvAUpdateBattleTimeslotSuccessText(),
                         "_empty");
    co_return true;
}

void EnterBattlefield() { StartRoutine(IEnter()); }
void LeaveBattlefield(int eventId) { StartRoutine(ILeave(eventId)); }

std::pair<QString, QString> BattlefieldTeleportRefusal(GridPosition place) {
    const AvAGameEvent *event = AvAEventAt(place);
    if (event && event->TileInsideStartingZone(place))
        return {Texts::AvaMatchStartTeleportNotificationTitle(), Texts::AvaMatchStartTeleportNotificationText()};
    const bool isFighter = event && m_User->IsInAvABattlefield() && event->IsFighter();
    if (!isFighter) return {Texts::Warning(), Texts::AvaDuelTownTeleportError()};
    if (event->CurrentStage() == AvAGameEvent::Stage::ClaimBy)
        return {Texts::Warning(), Texts::AvaEndedNotificationTitle()};
    if (event->UserAlliance.TeleportsAvailable == 0)
        return {Texts::AvaNotEnoughAllianceTeleportsNotificationTitle(),
                Texts::AvaNotEnoughAllianceTeleportsNotificationText()};
    if (event->CurrentStage() != AvAGameEvent::Stage::Battle || event->IsInPreview())
        return {Texts::AvaTeleportNotOpenNotificationTitle(), Texts::AvaTeleportNotOpenNotificationText()};
    return {};
}

void CheckAvAKingdomPass() {
    const GameEvent *event = AvAGameEvent::ListEntry();
    m_User->SetBattlefieldPass(event ? std::optional(event->FinishDate) : std::nullopt);
    UpdateKingdomPassBoost();
}

} // namespace Game

namespace GameManager {

static std::vector<UITriumph::Person> BestFighters(std::vector<AllianceMember> players) {
    constexpr std::size_t most = 3;
    std::vector<UITriumph::Person> best;
    std::ranges::stable_sort(players, std::ranges::greater(), &AllianceMember::Points);
    for (const AllianceMember &player : players)
        if (player.Points > 0 && best.size() < most)
            best.push_back(
                {User::AvatarSprite(player.Side, player.AvatarId), player.Name, Utils::FormatNumber(player.Points)});
    return best;
}

void ShowBattleOutcome(int eventId) {
    const AvAGameEvent *battle = Game::FindAvAEvent(eventId);
    if (!battle || battle->EventId != eventId || battle->UserAlliance.Points == 0) return; // the alliance hasn't fought
    const bool hasWon = battle->HasWon();
    const QString score =
        Utils::FormatNumber(battle->UserAlliance.Points) + " : " + Utils::FormatNumber(battle->OpponentAlliance.Points);
    UITriumph::Show({.title = hasWon ? Texts::FightOutcome().replace("{RESULT}", Texts::Victory()) : Texts::Defeat(),
                     .text = battle->Opponents() + "\n" + score,
                     .sprite = "crest",
                     .people = BestFighters(battle->Rankings),
                     .isDefeat = !hasWon});
}

json::value UndecidedBattles() {
    json::array undecided;
    for (const AvAGameEvent &battle : Game::AvAEvents())
        if (!battle.IsWinnerDecided) undecided.emplace_back(battle.EventId);
    return undecided;
}
void CelebrateMissedVictory(Node id) {
    const AvAGameEvent *battle = Game::FindAvAEvent(ConvertJson::ToInt32(id));
    if (battle && battle->IsWinnerDecided && battle->HasWon()) ShowBattleOutcome(ConvertJson::ToInt32(id));
}

Routine<Response> ClaimParticipationPrize(int eventId, int prizeId) {
    const Response response = co_await RequestManager::ClaimEventLeaderboard(eventId, "alliance");
    if (!response.IsOk()) co_return response;
    AvAGameEvent *battle = Game::FindAvAEvent(eventId);
    const GameEvent *event = Game::FindEvent(eventId);
    if (event && battle && battle->EventId == eventId && battle->ParticipationPrizes)
        for (GameEventPrize &prize : battle->ParticipationPrizes->Rewards)
            if (prize.Id == prizeId) ItemRewards::ShowNotice(prize.Claim(event->HasEventPass));
    OnClaimedGameEventRewardsAction();
    co_return response;
}

Routine<bool> SetUserAvailableSlot(std::uint32_t slot, bool isDeleted) {
    const Response response = co_await RequestManager::SetUserAvailableSlot(slot, isDeleted);
    if (!response.IsOk()) {
        ShowFailure(response, ShowNotCompleted);
        co_return false;
    }
    if (!Game::AvAEvent) co_return true;
    std::erase(Game::AvAEvent->UserSelectedSlots, slot);
    if (!isDeleted) Game::AvAEvent->UserSelectedSlots.push_back(slot);
    co_return true;
}

} // namespace GameManager
