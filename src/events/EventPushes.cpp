// Pushes about timed events.
#include "ava/AvAGameEvent.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/EventCommands.h"
#include "events/EventDoors.h"
#include "events/GlobalBuffs.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "net/PushHandlers.h"
#include "state/Absence.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/StoreEvents.h"
#include "ui/celebration/UITriumph.h"
#include "ui/notices/UINotification.h"

namespace {

void OnRefreshEvents(Node data) {
    if (data.IsArray()) GameManager::SetGameEvents(data);
}

void OnRefreshAllianceEvent(Node data) {
    GameEvent next(data, GameEvent::EventScope::AllianceEvent);
    GameManager::FollowDates(next);
    if (GameEvent *known = Game::FindEvent(next.Id))
        *known = std::move(next);
    else
        Game::m_GameEvents.push_back(std::move(next));
    GameManager::UpdateEventPoints();
}

// ---- Progress. Without a "scope", a push is about an event for single players or single alliances.

using Scope = GameEvent::EventScope;
using Details = std::optional<GameEventComponent> GameEvent::*;

GameEvent *FindEvent(Node id) { return Game::FindEvent(ConvertJson::ToInt32(id)); }

Scope ReadScope(Node name, Scope undivided) {
    if (!name) return undivided;
    const std::string scope = ConvertJson::ToUtf8(name);
    return scope == "kvk"           ? Scope::KVKEvent
           : scope == "superwonder" ? Scope::SuperWonder
           : scope == "royale"      ? Scope::BattleRoyaleEvent
           : scope == "solo"        ? Scope::UserEvent
                                    : Scope::None;
}

GameEventComponent *FindProgress(Node data, Scope scope, Details details) {
    GameEvent *event = FindEvent(data["id"]);
    return event && event->GameEventScope == scope && event->*details ? &*(event->*details) : nullptr;
}

void UpdateTasks(std::vector<GameEventExternalTask> &tasks, Node json) {
    ForEach(json, [&tasks](Node task) {
        const auto known = std::ranges::find(tasks, ConvertJson::ToInt32(task["id"]), &GameEventExternalTask::Id);
        if (known != tasks.end()) known->Read(task);
    });
}

// Each purchase of the chain adds a point and gives the next prize. The points start at 1.
json::array ChainPrize(const GameEventComponent &progress) {
    json::array items;
    if (const std::int64_t prize = progress.Points - 2; prize >= 0 && prize < std::ssize(progress.Rewards))
        for (const ItemModel &item : progress.Rewards[static_cast<std::size_t>(prize)].Items)
            items.push_back({{"id", item.Id.toStdString()}, {"amount", item.Amount}});
    return items;
}

void OnRefreshEvent(Node data) {
    GameEventComponent *progress =
        FindProgress(data, ReadScope(data["scope"], Scope::UserEvent), &GameEvent::SoloDetails);
    if (!progress) return;
    const std::int64_t before = progress->Points;
    progress->SetPoints(ConvertJson::ToInt64(data["points"]));
    progress->Rank = ConvertJson::ToInt64(data["rank"]);
    Fields{data}("piggyBankLevel", progress->PiggyBankLevel);
    UpdateTasks(progress->CrossPromoExternalTasks, data["tasks"]);
    const bool isNextDeal =
        !data["scope"] && progress->Points > before && FindEvent(data["id"])->Is(EventType::ChainPromo);
    const json::value prize = isNextDeal ? ChainPrize(*progress) : json::array();
    if (!prize.as_array().empty()) GameManager::ShowChainPromoItems(prize); // while the last deal is still listed
    GameManager::UpdateEventPoints();
}

void OnRefreshAllianceEventPoints(Node data) {
    Scope scope = ReadScope(data["scope"], Scope::AllianceEvent);
    if (scope != Scope::KVKEvent && scope != Scope::SuperWonder) scope = Scope::AllianceEvent;
    GameEventComponent *progress = FindProgress(data, scope, &GameEvent::AllianceDetails);
    if (!progress) return;
    progress->SetPoints(ConvertJson::ToInt64(data["points"]));
    GameManager::UpdateEventPoints();
}

void ShowPlace(const GameEvent &event, std::int64_t place, bool isAlliances) {
    const QString rank = place > 0 ? ScriptLocalization::RankingPlace() + " " + Utils::FormatNumber(place) : QString();
    const QString winner = isAlliances ? Game::m_User->AllianceName : QString();
    if (place >= 1 && place <= 3)
        return UITriumph::Show({rank, (winner + "\n" + EventAppearance::TitleOf(event)).trimmed(), "leaderboards"});
    UINotification::ShowFeat({.title = EventAppearance::TitleOf(event),
                              .description = (winner + "\n" + rank).trimmed(),
                              .iconName = EventAppearance::IconOf(event),
                              .open = [id = event.ParentEventId] { EventDoors::OpenListed(id, false); }});
}

void OnRefreshLeaderboardPrize(Node data) {
    GameEvent *event = FindEvent(data["eventId"]);
    if (!event) return;
    const std::string winner = ConvertJson::ToUtf8(data["scope"]);
    const Scope scope = event->GameEventScope;
    const bool isAlliances =
        scope == Scope::AllianceEvent || (scope == Scope::KVKEvent && winner != "user" && winner != "solo");
    if (scope != Scope::UserEvent && scope != Scope::AllianceEvent && scope != Scope::KVKEvent && scope != Scope::AvA)
        return;
    auto &progress = isAlliances ? event->AllianceDetails : event->SoloDetails;
    if (!progress) return;
    const bool isKnown = std::exchange(progress->HasClaimableLeaderBoardPrize, true);
    Fields{data}("rank", progress->Rank);
    if (!isKnown) ShowPlace(*event, progress->Rank, isAlliances);
    GameManager::UpdateEventPoints();
}

const PushHandlers pushes{{"onRefreshEvents", OnRefreshEvents},
                          {"onRefreshAllianceEvent", OnRefreshAllianceEvent},
                          {"onRefreshEvent", OnRefreshEvent},
                          {"onRefreshAllianceEventPoints", OnRefreshAllianceEventPoints},
                          {"onRefreshLeaderboardPrize", OnRefreshLeaderboardPrize}};

} // namespace

json::value GameManager::KnownPlaces() {
    json::object known;
    for (const GameEvent &event : Game::m_GameEvents)
        if (event.HasLeaderboardPrize()) known[std::to_string(event.Id)] = 1;
    return known;
}
void GameManager::TellOfPlaces(Node known) {
    for (const GameEvent &event : Game::m_GameEvents) {
        // A battle between alliances that is won has a scene of its own.
        if (event.Is(EventType::AvA) || event.IsClaimOver() || known[std::to_string(event.Id)]) continue;
        for (const Details share : {&GameEvent::SoloDetails, &GameEvent::AllianceDetails})
            if (event.HasLeaderboardPrize(share))
                ShowPlace(event, (event.*share)->Rank, share == &GameEvent::AllianceDetails);
    }
}
