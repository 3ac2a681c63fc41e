#include "marches/OwnMarches.h"
#include "core/ChangeEvents.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"

// The grid knows no such place.
static QPointF ReadPoint(Node x, Node y) {
    return QPointF(x ? ConvertJson::ToInt32(x) : -1, y ? ConvertJson::ToInt32(y) : -1);
}

void PlayerMarchCacheResource::Read(Node json) {
    CoordInitMarch = ReadPoint(json["xStart"], json["yStart"]);
    CoordFinish = ReadPoint(json["xFinish"], json["yFinish"]);
    Fields{json}("id", MarchID)("type", MarchType)("troops", Troops)("real_time", RealTime)(
        "time_left", InitialTimeLeft)("commanderId", CommanderId);
    HasHero = json["hero"] && !json["hero"]->is_null();
    UpdatedAt = FrameLoop::UtcNow();
}

void PlayerGatheringCacheResource::Read(Node json) {
    GridPosition = ReadPoint(json["x"], json["y"]);
    // Some routes write the keys in one way, some in the other.
    Fields{json}("id", GatheringId)("gatheringId", GatheringId)("k", KingdomId)("speed", Speed)(
        "resource_type", MapResourceId)("resourceType", MapResourceId)("resourceLevel", Level)(
        "current_amount", CurrentAmount)("currentAmount", CurrentAmount)("total_amount", TotalAmount)(
        "totalAmount", TotalAmount)("userAllianceId", UserAllianceId)("commanderId",
                                                                      CommanderId)("troops", Troops)("items", Items);
    HasHero = json["hero"] && !json["hero"]->is_null();
    StartTime = FrameLoop::UtcNow();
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
    GameManager::m_PlayerMarchesInfo.clear();
    GameManager::m_PlayerGatheringsInfo.clear();
}

} // namespace Game

namespace GameManager {

std::vector<PlayerMarchCacheResource> m_PlayerMarchesInfo;
std::vector<PlayerGatheringCacheResource> m_PlayerGatheringsInfo;

// A timer that runs already is refreshed, so that the list of running jobs does not jump.
template<class T, class Id>
static void SetTimer(std::vector<std::shared_ptr<T>> &timers, const std::shared_ptr<T> &timer, Id T::*id) {
    const auto same = [&](const std::shared_ptr<T> &known) { return (*known).*id == (*timer).*id; };
    if (const auto known = std::find_if(timers.begin(), timers.end(), same); known != timers.end()) {
        (*known)->TakeTimes(*timer);
        (*known)->Description = timer->Description;
    } else {
        timers.push_back(timer);
        DisplayTimer(timer);
    }
}

void AddPlayerMarchInfo(Node json) {
    PlayerMarchCacheResource march;
    march.Read(json);
    RemovePlayerMarchInfo(march.MarchID);
    SetTimer(Game::Marches.m_MarchTimers, std::make_shared<MarchTimer>(json), &MarchTimer::MarchID);
    m_PlayerMarchesInfo.push_back(std::move(march));
    UpdateActiveMarchesViews();
}

void RemovePlayerMarchInfo(std::uint64_t marchId) {
    std::erase_if(m_PlayerMarchesInfo, [marchId](const auto &march) { return march.MarchID == marchId; });
}

void AddPlayerGatheringInfo(Node json, bool isAllianceGathering) {
    PlayerGatheringCacheResource gathering;
    gathering.Read(json);
    gathering.IsAllianceGathering = isAllianceGathering;
    std::erase_if(m_PlayerGatheringsInfo,
                  [&](const auto &known) { return known.GatheringId == gathering.GatheringId; });
    SetTimer(Game::Marches.m_GatheringTimers, std::make_shared<GatheringTimer>(json), &GatheringTimer::GatheringId);
    m_PlayerGatheringsInfo.push_back(std::move(gathering));
    UpdateActiveMarchesViews();
}

static void ExpireGathering(std::uint64_t gatheringId) {
    for (const auto &timer : Game::Marches.m_GatheringTimers)
        if (timer->GatheringId == gatheringId) timer->ExpireTimer();
}

void RemovePlayerGatheringInfo(std::uint64_t gatheringId) {
    std::erase_if(m_PlayerGatheringsInfo, [=](const auto &known) { return known.GatheringId == gatheringId; });
    ExpireGathering(gatheringId);
}

void RemoveAllianceGatheringInfo(std::uint64_t gatheringId) {
    std::erase_if(m_PlayerGatheringsInfo,
                  [=](const auto &known) { return known.GatheringId == gatheringId && known.IsAllianceGathering; });
    ExpireGathering(gatheringId);
}

void SetStartRallyTimer(const std::shared_ptr<StartRallyTimer> &timer) {
    SetTimer(Game::Marches.m_StartRallyTimers, timer, &StartRallyTimer::RallyId);
}

void EndStartRallyTimer(std::uint64_t rallyId) {
    std::erase_if(Game::Marches.m_StartRallyTimers, [rallyId](const std::shared_ptr<StartRallyTimer> &timer) {
        if (timer->RallyId == rallyId) timer->ExpireTimer();
        return timer->RallyId == rallyId;
    });
}

void UpdateMarchMenuSoon() {
    static FrameLoop::Pending update;
    update = FrameLoop::After(0.1, [] { UpdateMarchMenu(); });
}

} // namespace GameManager
