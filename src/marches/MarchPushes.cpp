// Pushes about the player's own marches and gatherings, and about marches that head for the player.
#include "city/City.h"
#include "city/scene/CityGuides.h"
#include "core/ChangeEvents.h"
#include "core/device/SoundManager.h"
#include "localization/ScriptLocalization.h"
#include "map/MapMarches.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchEvents.h"
#include "marches/OwnMarches.h"
#include "net/PushHandlers.h"
#include "state/Game.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include <set>

using namespace GameManager;

namespace {

void OnRefreshMarch(Node data) {
    std::uint64_t id = 0;
    int timeLeft = 0;
    auto type = March::Type::None;
    Fields{data}("id", id)("time_left", timeLeft)("type", type);
    timeLeft < 1 ? EndArmy(id) : SetArmy(data);
    if (timeLeft < 1) MarchManager::RemoveReturning(id);
    if (timeLeft < 1 || type != March::Type::Return) UpdateMarchCount();
    UpdateMarchMenuSoon();
}

void OnRefreshIncomingMarch(Node data) {
    SoundManager::PlayOngoingAttackSound();
    IncomingMarch march;
    march.Read(data);
    const auto isSame = [&march](const IncomingMarch &other) { return other.Id == march.Id; };
    auto &marches = march.IsMarchOnPlayer() ? m_PlayerIncomingMarches : WonderIncomingMarches;
    auto &others = march.IsMarchOnPlayer() ? WonderIncomingMarches : m_PlayerIncomingMarches;
    // The player may have become the holder of the wonder, or no longer be it.
    if (const auto moved = std::ranges::find_if(others, isSame); moved != others.end()) {
        marches.push_back(*moved);
        others.erase(moved);
    }
    if (const auto known = std::ranges::find_if(marches, isSame); known != marches.end())
        known->Read(data);
    else
        marches.push_back(march);
    if (march.Type == March::Type::Reinforce) {
        OnUpdateIncomingReinforcements(march);
        if (!ScreenManager::Instance()->IsScreenShown("Reinforcements List"))
            OnUpdateReinforcements(); // that window adds a row on the event above
    }
    UpdateIncomingMarches();
}

void OnFinishIncomingMarch(Node data) {
    std::uint64_t id = 0;
    auto type = March::Type::None;
    Fields{data}("id", id)("type", type);
    const bool wasUnderAttack = IsUnderAttack();
    for (auto *marches : {&m_PlayerIncomingMarches, &WonderIncomingMarches})
        std::erase_if(*marches, [id](const IncomingMarch &march) {
            if (march.Id == id && !Game::Marches.TimesAlso(march)) march.End();
            return march.Id == id;
        });
    if (Game::GameLoaded && wasUnderAttack && !IsUnderAttack()) ShowAllClear();
    if (type == March::Type::Reinforce) OnUpdateReinforcements();
    UpdateIncomingMarches();
}

template<bool isForAlliance> void OnStartGathering(Node data) {
    SetGathering(data, isForAlliance);
    UpdateMarchMenuSoon();
}

template<bool isForAlliance> void OnFinishGathering(Node data) {
    std::uint64_t id = 0;
    Fields{data}("gatheringId", id);
    const PlayerGathering *ended = Game::Marches.FindGathering(id);
    if (ended && isForAlliance && !ended->IsForAlliance) ended = nullptr;
    // Marches against these gatherers are no longer a threat.
    if (ended && std::erase_if(m_PlayerIncomingMarches, [place = ended->Place](const IncomingMarch &march) {
            return march.Way.To() == place;
        }))
        UpdateIncomingMarches();
    if (ended) EndGathering(id);
    UpdateActiveMarchesViews();
}

std::set<std::uint64_t> enemies; // of which the player knows, also after a look at another app
const Subscription playerChange = PlayerChanged.Subscribe([] { enemies.clear(); });

// Windows hide the warnings around the city and the map, which otherwise show further armies without another notice.
void SoundAlarm(bool isSeen) {
    using namespace ScriptLocalization;
    if (!Game::GameLoaded) return;
    const auto before = std::exchange(enemies, {});
    for (const IncomingMarch &march : WatchedMarches())
        if (march.IsHostile()) enemies.insert(march.Id);
    const auto isKnown = [&before](std::uint64_t march) { return before.contains(march); };
    if (std::ranges::all_of(enemies, isKnown) || (isSeen && std::ranges::any_of(enemies, isKnown))) return;
    UINotification::Show(
        {.title = CityThreatenedTitle(),
         .description = Game::HasBuilding(BuildingsTypes::WATCHTOWER) ? WatchtowerBuildingName() : CityThreatenedText(),
         .iconName = "watchtower_attack_icon",
         .open = [] { OpenBuilding(BuildingsTypes::WATCHTOWER); }});
}
void OnChange() { SoundAlarm(!IsViewCovered()); }
const Subscription alarm[] = {UpdateIncomingMarches.Subscribe(OnChange), UpdateReinforcements.Subscribe(OnChange),
                              GameLoadingHasFinished.Subscribe([] {
                                  if (IsViewCovered()) enemies.clear(); // the last session may have ended too soon
                                  SoundAlarm(false); // nobody has seen further armies set out meanwhile
                              })};

const PushHandlers pushes{{"onRefreshMarch", OnRefreshMarch},
                          {"onRefreshIncomingMarch", OnRefreshIncomingMarch},
                          {"onFinishIncomingMarch", OnFinishIncomingMarch},
                          {"onStartGathering", OnStartGathering<false>},
                          {"onFinishGathering", OnFinishGathering<false>},
                          {"onStartAllianceGathering", OnStartGathering<true>},
                          {"onFinishAllianceGathering", OnFinishGathering<true>}};

} // namespace
