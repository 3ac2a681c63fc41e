#include "map/places/UISearchMapPopup.h"
#include "city/BuildingsTypes.h"
#include "city/City.h"
#include "core/ChangeEvents.h"
#include "core/GameSwitcher.h"
#include "core/utils/Enums.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapCommands.h"
#include "map/MapDefinitions.h"
#include "map/MapDoors.h"
#include "map/MapMarches.h"
#include "map/MapObjects.h"
#include "map/Monsters.h"
#include "map/scene/KingdomGridHandler.h"
#include "marches/OwnMarches.h"
#include "marches/selection/MarchPlan.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include <map>

static const ScreenAsset asset("Popup - Search Map", "Client/Map/UISearchMapPopup.qml");

using Type = MapCacheResource::ResourceType;

static bool IsSuperWonder() { return Game::m_User->KingdomId == Game::SuperKingdom.RealKingdomID; }
static MonsterHandler &MonstersHere() {
    using Kind = KingdomsHandler::MonsterKingdomType;
    return Game::Monsters.Of(IsSuperWonder() ? Kind::Super : Kind::Normal);
}

static bool IsField(Type type) { return type != Type::Monster && type != Type::Fort && type != Type::Arena; }

// Fields share a level. Monsters keep theirs, or players who gather between two hunts would spend stamina on weak ones.
static Type ScaleOf(Type type) { return IsField(type) ? Type::Food : type; }

static int GetMaxValueForMapRes(Type type) {
    return type == Type::Fort      ? (GameSwitcherSettings::IsOrlu() ? 5 : 4)
           : type == Type::Monster ? std::max(1, MonstersHere().MaxMonsterLevel)
                                   : 6;
}

void UISearchMapPopup::Awake() {
    for (QQuickItem *child : _elements->childItems())
        if (auto *element = qobject_cast<UISearchMapElement *>(child))
            element->SetButtonActions([this, element] {
                RequestManager::LogMetric(
                    "mapSearch",
                    {{"selected", element->Type() == Type::Arena ? "Coordinates"
                                                                 : Extensions::NameOf(element->Type()).toStdString()}});
                Select(element->Type());
            });
    connect(_level, &AmountControl::valueChanged, this, [this](int value) {
        BeginAt(chosenLevels_[ScaleOf(selectedResourceType)] = value);
        ShowLevel();
    });
    _search->SetButtonActions([this] { OnClickedSearch(); });
    WhileAlive(GameManager::PlayerChanged.Subscribe([this] { chosenLevels_.clear(); }));
}

void UISearchMapPopup::OnShow() {
    RequestManager::LogMetric("mapQuickSearchButton");
    Select(selectedResourceType);
}

void UISearchMapPopup::OnHide() { BeginAt(0); }

void UISearchMapPopup::OnEnable() {
    WhileActive(GameManager::inCityView.Subscribe([this](bool inCity) {
        if (inCity) Close();
    }));
}

static Routine<> IShowSearchMap(Type type, int level) {
    co_await GameManager::GoToKingdomView();
    ScreenManager::Instance()->OpenScreen<UISearchMapPopup>("Popup - Search Map", [=](UISearchMapPopup &popup) {
        if (type != Type::Empty) popup.Select(type, level);
    });
}

void MapDoors::OpenSearch(MapCacheResource::ResourceType type, int level) {
    ::StartRoutine(IShowSearchMap(type, level));
}

// The strongest fort that the player's rally can beat, by the number of troops that its window recommends.
static int StrongestFort() {
    const auto kind = static_cast<int>(IsSuperWonder() ? FortDetails::Type::SuperWonder : FortDetails::Type::Normal);
    int level = GetMaxValueForMapRes(Type::Fort);
    while (level > 1 && Game::Forts.GetFortLevelDetails(kind, level).RecommendedTroops.Amount > March::RallySize())
        --level;
    return level;
}

// For players who haven't chosen one. The strongest monster defeated tells how far they are.
static int ProposedLevel(Type type) {
    if (type == Type::Fort) return StrongestFort();
    const bool isBeginner = IsField(type) && Game::GetBuildingLevel(BuildingsTypes::CASTLE) <= 5;
    return isBeginner ? 1 : MonstersHere().LastKilledMonsterLevel;
}

void UISearchMapPopup::BeginAt(int level) {
    search_.StopAll(); // or the map would still jump to its result
    resourcesOnMap.clear();
    CurrentLevel = level;
}

void UISearchMapPopup::Select(ResourceType type, int level) {
    if (type != selectedResourceType || level > 0) BeginAt(level);
    if (CurrentLevel == 0) CurrentLevel = chosenLevels_.Get(ScaleOf(type), ProposedLevel(type));
    selectedResourceType = type;
    for (QQuickItem *child : _elements->childItems())
        if (auto *element = qobject_cast<UISearchMapElement *>(child)) {
            element->setIsOn(element->Type() == type);
            if (element->isOn()) _searchElementDescription->setText(element->description);
        }
    const bool isPlace = type == Type::Arena;
    _searchOnMap->setVisible(isPlace);
    _searchResource->setVisible(!isPlace);
    if (isPlace) return;
    // Fields in the super kingdom have higher levels.
    const bool isRich = IsField(type) && IsSuperWonder();
    const QSignalBlocker blocker(_level); // it reports only what the player chooses
    _level->SetRange(isRich ? 7 : 1, isRich ? 9 : GetMaxValueForMapRes(type));
    _level->SetValue(CurrentLevel);
    CurrentLevel = _level->Value();
    ShowLevel();
}

// A search for fields also finds higher levels, except the highest.
static bool FindsBetter(Type type, int level) { return IsField(type) && level < GetMaxValueForMapRes(type); }

void UISearchMapPopup::ShowLevel() {
    QString levels = QString::number(CurrentLevel);
    const int best = GetMaxValueForMapRes(selectedResourceType) - 1;
    if (CurrentLevel < best && FindsBetter(selectedResourceType, CurrentLevel)) levels += QString("–%1").arg(best);
    _sliderValue->setText(ScriptLocalization::Level() + " " + levels);
}

// ---- The search

// Whether an army that leaves now would come too late: the place has changed since it was found, or somebody is there
// or on the way. Also true for what belongs to an event.
static bool IsTaken(const MapRecord &found) {
    const GridPosition place = found->GridPosition;
    const auto leadsThere = [place](const MarchingArmy &army) { return army.Way.To() == place; };
    if (std::ranges::any_of(Game::Marches.Armies, leadsThere)) return true; // those far away aren't on the map
    if (std::ranges::any_of(MarchManager::Marches(), [&](const auto &march) { return leadsThere(*march); }))
        return true;
    if (std::ranges::any_of(Game::Marches.OffensiveRallies,
                            [place](const auto &entry) { return entry.second.Target.Coordinates == place; }))
        return true;
    if (CellSubscriptionManager::IsLoaded(CellSubscriptionManager::GridToCell(place))) {
        const MapRecord now = CellSubscriptionManager::GetMapCachedResourceForGridPosition(place);
        const MapCacheResource *here = now.get(), &then = *found;
        if (!here || typeid(*here) != typeid(then) || here->Level != then.Level) return true;
    }
    if (const auto *fort = dynamic_cast<const MonsterFortCacheResource *>(found.get())) return fort->HasExpireTimer();
    return !dynamic_cast<const GatherPointCacheResource *>(found.get())
           && !dynamic_cast<const MonsterCacheResource *>(found.get());
}

void UISearchMapPopup::OnClickedSearch() {
    const int reached = MonstersHere().LastKilledMonsterLevel + 1;
    if (!IsSuperWonder() && selectedResourceType == Type::Monster && reached < CurrentLevel)
        return UINotification::ShowFailure(ScriptLocalization::Error(),
                                           ScriptLocalization::MonsterLevelNotReachedDynamic()
                                               .replace("{MONSTER}", MonsterCacheResource::EventMonsterName(false))
                                               .replace("{LEVEL}", QString::number(reached)));
    search_.StopAll();
    if (!resourcesOnMap.empty()) std::ranges::rotate(resourcesOnMap, resourcesOnMap.begin() + 1);
    std::erase_if(resourcesOnMap, IsTaken);
    resourcesOnMap.empty() ? search_.Start(ISearch()) : ShowResult();
}

static bool ShowsCity(const KingdomGridHandler &map) {
    using CellSubscriptionManager::GridToCell;
    return GridToCell(GridPosition::Nearest(map.currentGridRefferencePoint))
           == GridToCell(Game::m_User->GridPosition());
}

Routine<> UISearchMapPopup::ISearch() {
    co_await EndOfFrame();
    co_await IFind();
    // Only what is in view is loaded: there may be some near the player's city, or in the player's own kingdom.
    if (KingdomGridHandler *map = KingdomGridHandler::Instance(); resourcesOnMap.empty() && !ShowsCity(*map)) {
        map->CenterOnCastle();
        co_await IFind();
    }
    if (resourcesOnMap.empty()) LogResult();
    if (resourcesOnMap.empty() && selectedResourceType == Type::Monster && !IsSuperWonder()
        && Game::SearchMapConfig.Level >= CurrentLevel) {
        // None is loaded near the player's city: let the servers find or create one there.
        const Waiting waiting(_search);
        Coordinates place;
        const Response response = co_await GameManager::GetMonster(CurrentLevel, place);
        if (response.Code() == 0) co_return ShowFailure(response); // there may be one
        if (response.IsOk()) {
            co_await Seconds(0.3); // until the map has received it
            co_await IFind();
            if (resourcesOnMap.empty()) {
                KingdomGridHandler::Instance()->CenterGridPosition(place.Get2DCoordinates(place.K));
                co_return;
            }
        }
    }
    if (resourcesOnMap.empty())
        ShowNotification();
    else
        ShowResult();
}

// The nearest field is often one that the last armies have nearly emptied. Such fields come last, unless they still
// fill half of an army.
static void PutPoorFieldsLast(std::vector<MapRecord> &fields, std::int64_t load) {
    const auto left = [](const MapRecord &field) {
        return dynamic_cast<const GatherPointCacheResource &>(*field).ResourceQuantity;
    };
    std::map<int, int> most; // by level
    for (const MapRecord &field : fields) most[field->Level] = std::max(most[field->Level], left(field));
    std::ranges::stable_partition(fields, [&](const MapRecord &field) {
        return left(field) >= std::min<std::int64_t>(load, most[field->Level]) / 2;
    });
}

Routine<> UISearchMapPopup::IFind() {
    const auto isLoaded = [] { return CellSubscriptionManager::IsLoaded(Game::m_User->KingdomId); };
    if (!isLoaded()) {
        const Waiting waiting(_search);
        const double latest = FrameLoop::Now() + 6;
        co_await Until([=] { return isLoaded() || FrameLoop::Now() > latest; });
    }
    while (!IsInFront(*this)) co_await UntilRaised(screenManager->onScreenShow);
    Find();
}

void UISearchMapPopup::Find() {
    using CellSubscriptionManager::GetAllResourcesOfType;
    const int kingdom = Game::m_User->KingdomId;
    if (FindsBetter(selectedResourceType, CurrentLevel)) {
        resourcesOnMap = GetAllResourcesOfType(selectedResourceType, 0, kingdom);
        std::erase_if(resourcesOnMap, [this](const MapRecord &found) {
            return found->Level < CurrentLevel || found->Level == GetMaxValueForMapRes(selectedResourceType);
        });
        const QPointF middle = KingdomGridHandler::Instance()->currentGridRefferencePoint;
        std::stable_sort(resourcesOnMap.begin(), resourcesOnMap.end(), [middle](const auto &a, const auto &b) {
            return a->DistanceToPosition(middle) < b->DistanceToPosition(middle);
        });
    } else {
        resourcesOnMap = GetAllResourcesOfType(selectedResourceType, CurrentLevel, kingdom);
    }
    std::erase_if(resourcesOnMap, IsTaken);
    if (selectedResourceType == Type::Monster && Game::SearchMapConfig.Level >= CurrentLevel)
        std::erase_if(resourcesOnMap, [](const MapRecord &found) {
            return found->DistanceToPlayer() > Game::SearchMapConfig.Distance;
        });
    if (IsField(selectedResourceType))
        PutPoorFieldsLast(resourcesOnMap, March::LargestLoad(static_cast<int>(selectedResourceType)));
}

void UISearchMapPopup::LogResult() const {
    RequestManager::LogMetric("tapSearchMapResources", {{"searchType", static_cast<int>(selectedResourceType)},
                                                        {"searchLevel", CurrentLevel},
                                                        {"searchResults", resourcesOnMap.size()}});
}

void UISearchMapPopup::ShowResult() {
    LogResult();
    const MapRecord &found = resourcesOnMap.front();
    KingdomGridHandler::Instance()->CenterGridPosition(found->GridPosition);
    const bool isBeginner = Game::GetBuildingLevel(BuildingsTypes::CASTLE) < 11;
    if (isBeginner) UIManager::AddGuideArrowOnMapCenter();
}

void UISearchMapPopup::ShowNotification() const {
    const char *kind = selectedResourceType == Type::Fort      ? "MonsterForts"
                       : selectedResourceType == Type::Monster ? "Monsters"
                                                               : "ResourceTiles";
    UINotification::ShowFailure(ScriptLocalization::Notice(), Localization::Text(QString("SearchMapNoResults") + kind));
}

#include "moc_UISearchMapPopup.cpp"
