// Pushes about the kingdom map: the contents of a cell when the client subscribes to it, then every changed tile.
#include "core/GameManager.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapEvents.h"
#include "map/MapMarches.h"
#include "map/MapObjects.h"
#include "map/Monsters.h"
#include "map/PlayerMap.h"
#include "marches/MarchEvents.h"
#include "net/PushHandlers.h"
#include "platform/CrashLog.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/StoreDefinitions.h"
#include "store/StoreEvents.h"

namespace {

using namespace CellSubscriptionManager;

// Updates are applied to a copy of the known record.
template<class T> std::shared_ptr<MapCacheResource> Next(const MapCacheResource *known) {
    const bool isSameKind = known && typeid(*known) == typeid(T);
    return isSameKind ? std::make_shared<T>(static_cast<const T &>(*known)) : std::make_shared<T>();
}

struct Kind {
    const char *inTile, *inZone;
    std::shared_ptr<MapCacheResource> (*next)(const MapCacheResource *known);
};
constexpr Kind kinds[] = {{"castle", "castles", Next<CastleCacheResource>},
                          {"resource", "resources", Next<GatherPointCacheResource>},
                          {"gathering", "gatherings", Next<GatheringCacheResource>},
                          {"monster", "monsters", Next<MonsterCacheResource>},
                          {"fort", "forts", Next<MonsterFortCacheResource>},
                          {"wonder", "wonders", Next<WonderCacheResource>},
                          {"wagon", "wagons", Next<WagonCacheResource>},
                          {"resourceCenter", "resourceCenters", Next<ResourceCenterCacheResource>}};

void OnMap(Node data) {
    if (GameManager::isOnboardingActive) ++GameManager::onboardingCellsSubscriptionNr;
    const Node zone = data["zoneSubscribe"];
    for (const Kind &kind : kinds)
        ForEach(zone[kind.inZone], [&kind](Node element) {
            auto record = kind.next(nullptr);
            record->Read(element);
            AddMapCacheResource(std::move(record));
        });
    ForEach(zone["marches"], MarchManager::AddMarch);
    if (zone["zoneId"]) SetLoaded(ConvertJson::ToInt32(zone["zoneId"]));
    if (data["refreshMarch"]) CrashLog::Guarded([&] { MarchManager::AddMarch(data["refreshMarch"]); });
    NotifyChanges();
    MarchManager::NotifyChanges();
    if (data["refreshMarch"]) GameManager::UpdateIncomingMarches();
}

void OnRefreshTile(Node data) {
    for (const Kind &kind : kinds)
        if (const Node news = data[kind.inTile]; news.Size() != 0)
            CrashLog::Guarded([&] {
                GridPosition place;
                place.Read(news);
                auto record = kind.next(GetMapCachedResourceForGridPosition(place).get());
                record->Read(news);
                AddMapCacheResource(std::move(record));
            });
    if (ConvertJson::ToUtf8(data["type"]) == "monster" && ConvertJson::ToBoolean(data["onboarding"]))
        Game::SetSpawnedMonster({ConvertJson::ToInt32(data["x"]), ConvertJson::ToInt32(data["y"])},
                                ConvertJson::ToInt32(data["k"]));
    if (const Node place = data["emptyTile"]; place["x"] && place["y"])
        RemoveMapCacheResourceFromGridPosition({ConvertJson::ToInt32(place["x"]), ConvertJson::ToInt32(place["y"])});
    NotifyChanges();
    if (data["emptyTile"] && GameTutorial::IsGameTutorialActive()) GameTutorial::MonsterAttackStepDone();
}

void OnRefreshKilledMonster(Node data) {
    if (!data["level"] || !Game::m_User) return;
    using enum KingdomsHandler::MonsterKingdomType;
    const bool isSuper = Game::m_User->KingdomId == Game::SuperKingdom.RealKingdomID;
    int &highest = Game::Monsters.Of(isSuper ? Super : Normal).LastKilledMonsterLevel;
    highest = std::max(highest, ConvertJson::ToInt32(data["level"]));
    const auto level = ConvertJson::ToUInt32(data["level"]);
    if (!isSuper && Game::MonsterGrowthFundLevelDefinition.Find(level) && !Game::Store.playerHasMonsterGrowthFundPack
        && !Game::MonsterGrowthFundPackId.isEmpty())
        Game::FundNotifications.MonsterGrowthFund = true;
    GameManager::OnRefreshLastKilledMonsterLevel();
    GameManager::UpdateStorePacks(); // the owner of the fund may have a prize
}

const PushHandlers pushes{
    {"onMap", OnMap}, {"onRefreshTile", OnRefreshTile}, {"onRefreshKilledMonster", OnRefreshKilledMonster}};

} // namespace
