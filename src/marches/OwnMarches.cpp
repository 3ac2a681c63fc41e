#include "marches/OwnMarches.h"
#include "core/ServerClock.h"
#include "core/utils/Constants.h"
#include "core/utils/PrefsX.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchEvents.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"
#include "state/Game.h"
#include "state/User.h"

void PlayerGathering::Read(Node json) {
    Army::Read(json);
    // Some routes use snake_case for these keys, others camelCase.
    Fields{json}("id", Id)("gatheringId", Id)("x", Place.x)("y", Place.y)("speed", Speed)("resource_type", TileType)(
        "resourceType", TileType)("current_amount", CurrentAmount)("currentAmount", CurrentAmount)(
        "total_amount", TotalAmount)("totalAmount", TotalAmount);
    StartTime = FrameLoop::UtcNow();
    Timer = std::make_shared<GatheringTimer>(TileType, Place, QueueTimer(json));
}

void PlayerGathering::KeepTimer(const PlayerGathering &before) {
    before.Timer->UpdateFrom(*Timer);
    Timer = before.Timer;
}

void MarchPreset::Read(Node json) {
    const Node preset = json["preset"];
    Fields{json}("name", PresetName);
    Fields{preset}("commander", CommanderId)("commanderId", CommanderId)("troops", Troops);
}

namespace Game {

PlayerMarches Marches;

void ResetMarches() {
    Marches = {};
    Reinforcements.ClearReinforcements();
    GameManager::m_PlayerIncomingMarches.clear();
    GameManager::WonderIncomingMarches.clear();
}

} // namespace Game

template<class T> static T *Find(std::vector<T> &known, std::uint64_t id) {
    const auto found = std::ranges::find(known, id, &T::Id);
    return found == known.end() ? nullptr : &*found;
}

const MarchingArmy *PlayerMarches::FindArmy(std::uint64_t id) const { return Find(Game::Marches.Armies, id); }
bool PlayerMarches::TimesAlso(const MarchingArmy &entry) const {
    const MarchingArmy *own = FindArmy(entry.Id);
    return own && own->Timer == entry.Timer;
}
const PlayerGathering *PlayerMarches::FindGathering(std::uint64_t id) const {
    return Find(Game::Marches.Gatherings, id);
}
const PlayerGathering *PlayerMarches::FindGathering(GridPosition place, bool isForAlliance) const {
    const auto found = std::ranges::find_if(Gatherings, [=](const PlayerGathering &gathering) {
        return gathering.Place == place && gathering.IsForAlliance == isForAlliance;
    });
    return found == Gatherings.end() ? nullptr : &*found;
}

namespace GameManager {

// Updates known entries in place, so that the list of running jobs doesn't jump.
template<class T> static void Set(std::vector<T> &known, T news) {
    T *before = Find(known, news.Id);
    if (before) news.KeepTimer(*before);
    DisplayTimer(news.Timer); // also known ones: an army leaves the list on arrival, and then turns back
    if (before)
        *before = std::move(news);
    else
        known.push_back(std::move(news));
    UpdateActiveMarchesViews();
}

template<class T> static void End(std::vector<T> &known, std::uint64_t id) {
    if (const T *ended = Find(known, id)) ended->End();
    std::erase_if(known, [id](const T &other) { return other.Id == id; });
}

void SetArmy(Node json) {
    MarchingArmy army;
    army.Read(json);
    for (const auto *known : {&m_PlayerIncomingMarches, &WonderIncomingMarches}) // its news for a wonder may come first
        for (const IncomingMarch &march : *known) army.KeepTimer(march);
    Set(Game::Marches.Armies, std::move(army));
}

void SetGathering(Node json, bool isForAlliance) {
    PlayerGathering gathering;
    gathering.Read(json);
    gathering.IsForAlliance = isForAlliance;
    Set(Game::Marches.Gatherings, std::move(gathering));
}

void EndArmy(std::uint64_t armyId) { End(Game::Marches.Armies, armyId); }
void EndGathering(std::uint64_t gatheringId) { End(Game::Marches.Gatherings, gatheringId); }

void SetStartRallyTimer(const Rally &rally) {
    // By then the servers have usually sent the march, so that an alarm doesn't pause.
    Game::ScheduleEvent(rally.StartTime + std::chrono::seconds(2), UpdateRally);
    if (!rally.HasPlayer()) return EndStartRallyTimer(rally.ID);
    auto &timers = Game::Marches.m_StartRallyTimers;
    const auto timer = std::make_shared<StartRallyTimer>(rally);
    const auto known = std::ranges::find(timers, timer->RallyId, [](const auto &other) { return other->RallyId; });
    if (known != timers.end()) return (*known)->CopyTimes(*timer);
    timers.push_back(timer);
    DisplayTimer(timer);
}

void EndStartRallyTimer(std::uint64_t rallyId) {
    std::erase_if(Game::Marches.m_StartRallyTimers, [rallyId](const std::shared_ptr<StartRallyTimer> &timer) {
        if (timer->RallyId == rallyId) timer->ExpireTimer();
        return timer->RallyId == rallyId;
    });
}

void ForgetRallies() {
    for (const auto &timer : std::exchange(Game::Marches.m_StartRallyTimers, {})) timer->ExpireTimer();
    for (const auto &[id, rally] : std::exchange(Game::Marches.OffensiveRallies, {})) rally.EndJourneys();
    for (const auto &[id, rally] : std::exchange(Game::Marches.DefensiveRallies, {}))
        if (rally.Target.IsPlayer()) Game::Marches.DefensiveRallies.Add(id, rally); // the enemies go on with it
    UpdateRally();
    UpdateMarchCount();
}

void CheckRallySeenStatus() {
    std::vector<int> seen = PrefsX::GetIntArray(Constants::RALLIES_SEEN_ARRAY, -1, 30);
    for (int &id : seen)
        if (!Game::GetRally(static_cast<std::uint32_t>(id))) id = -1;
    PrefsX::SetIntArray(Constants::RALLIES_SEEN_ARRAY, seen);
}

void UpdateMarchMenuSoon() {
    static FrameLoop::Pending update;
    update = FrameLoop::After(0.1, [] { UpdateMarchMenu(); });
}

} // namespace GameManager
