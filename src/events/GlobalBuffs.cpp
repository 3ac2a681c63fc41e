#include "events/GlobalBuffs.h"
#include "ava/AvAGameEvent.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/Booster.h"
#include "bonuses/SentBonuses.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "events/EventChangeEvents.h"
#include "events/EventCommands.h"
#include "items/BoosterItems.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"

GameEventGlobalBuff::GameEventGlobalBuff(Node json, const GameEvent &event) : event_(event) {
    ParseGlobalBuffs(json["bonuses"]);
    ParseGlobalBuffs(json["perks"]);
}

void GameEventGlobalBuff::ParseGlobalBuffs(Node json) {
    if (!event_->IsRunning()) return;
    ForEach(json, [this](std::string_view key, Node value) {
        QString kind = ConvertJson::KeyTo<QString>(key);
        if (!kind.isEmpty()) kind[0] = kind[0].toLower();
        const QString name = kind + "Buff";
        BoosterItemsData.push_back({kind, name, BoosterItemData::BoosterType::GlobalBuffs});
        const std::uint32_t percent = ConvertJson::ToUInt32(value);
        if (!IsSwEvent() || Game::UserIsLocatedInSuperWonderKingdom())
            Game::AddActiveBoost(Booster(ToSeconds(event_->FinishDate - Game::ServerNow()), percent, name, true));
        GlobalBuffs[name] = percent;
    });
}

void GameEventGlobalBuff::UpdateSuperWonderBoosts() const {
    if (!IsSwEvent() || !event_->IsRunning()) return;
    const double seconds = std::trunc(ToSeconds(event_->FinishDate - Game::ServerNow()));
    for (const auto &[name, percent] : GlobalBuffs) {
        Game::RemoveActiveBooster(name);
        if (Game::UserIsLocatedInSuperWonderKingdom()) Game::AddActiveBoost(Booster(seconds, percent, name, true));
    }
}

bool GameEventGlobalBuff::CanUseGlobalBuffs() const {
    return event_ && HasGlobalBuffs() && event_->IsRunning()
           && (!IsSwEvent() || Game::UserIsLocatedInSuperWonderKingdom());
}

namespace Game {

GameEventGlobalBuff EventGlobalBuff;

// Buffs last from the start to the end of their event, so all are applied anew at both times.
static std::vector<std::pair<JsonPtr, GameEvent>> buffEvents;
static Event<> buffEventChanges;
static const Subscription changes = buffEventChanges.Subscribe([] {
    const auto all = std::exchange(buffEvents, {});
    ClearGlobalBuffs();
    for (const auto &[json, event] : all) AddGlobalBuffs(json, event);
    GameManager::UpdateEventPoints();
    GameManager::UpdateBonuses();
});

void ClearGlobalBuffs() {
    buffEvents.clear();
    EventGlobalBuff = {};
    std::erase_if(ActiveBoosts, [](const Booster &boost) { return boost.IsGlobalBuff; });
    std::erase_if(BoosterItemsData,
                  [](const BoosterItemData &item) { return item.Type == BoosterItemData::BoosterType::GlobalBuffs; });
}

void AddGlobalBuffs(Node json, const GameEvent &event) {
    buffEvents.emplace_back(Copy(json), event);
    for (const DateTime change : {event.StartDate, event.FinishDate}) ScheduleEvent(change, buffEventChanges);
    if (!EventGlobalBuff.HasGlobalBuffs()) EventGlobalBuff = GameEventGlobalBuff(json, event);
}

float GetGlobalBuff(int bonusType) {
    if (!EventGlobalBuff.CanUseGlobalBuffs()) return 0;
    const char *name = bonusType == SentBonuses::MarchSpeed         ? "marchSpeedBuff"
                       : bonusType == SentBonuses::HospitalCapacity ? "hospitalCapacityBuff"
                       : bonusType == SentBonuses::PrisonCapacity   ? "prisonCapacityBuff"
                                                                    : "";
    return static_cast<float>(EventGlobalBuff.GlobalBuffs.Get(name));
}

bool UserIsLocatedInSuperWonderKingdom() { return m_User && m_User->KingdomId == SuperKingdom.RealKingdomID; }

} // namespace Game

// Makes the daily prizes up to today available, and does so again whenever a new day starts during the game.
static void OpenDailyPrizes() {
    static FrameLoop::Pending tomorrow;
    std::optional<DateTime> next;
    for (GameEvent &event : Game::m_GameEvents)
        if (const auto opening = event.CountDays()) next = next ? std::min(*next, *opening) : *opening;
    tomorrow = {};
    if (!next) return;
    constexpr double late = 0.1; // seconds, so as not to be early
    tomorrow = FrameLoop::After(ToSeconds(*next - Game::ServerNow()) + late, [] {
        OpenDailyPrizes();
        GameManager::UpdateEventPoints();
    });
}

void GameManager::FollowDates(const GameEvent &event) {
    for (const DateTime change : {event.StartDate, event.FinishDate, event.ClaimByDate})
        Game::ScheduleEvent(change, UpdateEventPoints);
    for (const TasksEventTask &task : event.TasksEventTasks)
        Game::ScheduleEvent(event.OpeningOfDay(task.Day), UpdateEventPoints);
}

void GameManager::SetGameEvents(Node events) {
    using Scope = GameEvent::EventScope;
    if (!events || events->is_null()) return;
    const auto isSuperWonder = [](const GameEvent &event) { return event.GameEventScope == Scope::SuperWonder; };
    if (Game::FindEvent(isSuperWonder)) Game::SuperWonderEvent.reset(); // keeps one that came only with the login
    const auto buffs = Game::EventGlobalBuff.GlobalBuffs;
    Game::m_GameEvents.clear();
    Game::m_GameEvents.reserve(events.Size());
    Game::ClearGlobalBuffs();
    std::vector<AvAGameEvent> battles;
    ForEach(events, [&battles](Node element) {
        const auto scope = GameEvent::ScopeNamed(ConvertJson::ToUtf8(element["scope"]));
        if (!scope) return;
        GameEvent &event = Game::m_GameEvents.emplace_back(element, *scope);
        FollowDates(event);
        if (event.GameEventScope == Scope::SuperWonder) Game::SuperWonderEvent = event;
        if (event.GameEventScope == Scope::AvA) {
            battles.emplace_back(event, element);
            if (element["soloPoints"] && event.SoloDetails)
                event.SoloDetails->SetPoints(ConvertJson::ToInt64(element["soloPoints"]));
        }
        if (event.GameEventScope == Scope::SuperWonder || event.GameEventScope == Scope::KVKEvent)
            Game::AddGlobalBuffs(element, event);
    });
    if (!battles.empty()) Game::SetAvAEvents(std::move(battles)); // keeps one that is no longer listed
    OpenDailyPrizes();
    ScheduleTask([areBuffsNew = Game::EventGlobalBuff.GlobalBuffs != buffs] {
        CheckEventSeenStatus();
        UpdateEventPoints();
        if (areBuffsNew) UpdateBonuses();
    });
}
