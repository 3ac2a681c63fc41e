#include "map/places/UISearchMapPopup.h"
#include "city/BuildingsTypes.h"
#include "city/City.h"
#include "core/GameSwitcher.h"
#include "core/utils/Enums.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapCommands.h"
#include "map/MapDefinitions.h"
#include "map/MapDoors.h"
#include "map/MapObjects.h"
#include "map/Monsters.h"
#include "map/scene/KingdomGridHandler.h"
#include "marches/OwnMarches.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset("Popup - Search Map", "Client/Map/UISearchMapPopup.qml");

using Type = MapCacheResource::ResourceType;

static bool IsSuperWonder() { return Game::m_User->KingdomId == Game::SuperKingdom.RealKingdomID; }
static MonsterHandler &MonstersHere() {
    using Kind = KingdomsHandler::MonsterKingdomType;
    return Game::Monsters.Of(IsSuperWonder() ? Kind::Super : Kind::Normal);
}

static bool IsField(Type type) { return type != Type::Monster && type != Type::Fort && type != Type::Arena; }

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
        search_.StopAll(); // or the map would jump to the level before
        CurrentLevel = value;
        ShowLevel();
    });
    _search->SetButtonActions([this] { OnClickedSearch(); });
}

void UISearchMapPopup::OnShow() {
    RequestManager::LogMetric("mapQuickSearchButton");
    lastSearchedType = Type::Empty;
    resourcesOnMap.clear();
    Select(selectedResourceType);
}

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

void UISearchMapPopup::Select(ResourceType type, int level) {
    const bool isNew = type != selectedResourceType || level > 0;
    if (isNew) search_.StopAll();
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
    int value = CurrentLevel;
    if (IsField(type) && isNew && Game::GetBuildingLevel(BuildingsTypes::CASTLE) <= 5) value = 1;
    if (type == Type::Monster && std::exchange(firstOpenOnMonsters, false))
        value = MonstersHere().LastKilledMonsterLevel;
    if (level > 0) value = level;
    _level->SetRange(isRich ? 7 : 1, isRich ? 9 : GetMaxValueForMapRes(type));
    _level->SetValue(value);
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

void UISearchMapPopup::OnClickedSearch() {
    const int reached = MonstersHere().LastKilledMonsterLevel + 1;
    if (!IsSuperWonder() && selectedResourceType == Type::Monster && reached < CurrentLevel)
        return UINotification::ShowFailure(ScriptLocalization::Error(),
                                           ScriptLocalization::MonsterLevelNotReachedDynamic()
                                               .replace("{MONSTER}", MonsterCacheResource::EventMonsterName(false))
                                               .replace("{LEVEL}", QString::number(reached)));
    search_.StopAll();
    if (selectedResourceType == lastSearchedType && CurrentLevel == lastSearchedLevel) {
        if (!resourcesOnMap.empty())
            std::rotate(resourcesOnMap.begin(), resourcesOnMap.begin() + 1, resourcesOnMap.end());
        DropVanished();
        if (!resourcesOnMap.empty()) return ShowResult();
    }
    search_.Start(ISearch());
}

// Drops what has been killed or taken since.
void UISearchMapPopup::DropVanished() {
    std::erase_if(resourcesOnMap, [](const MapRecord &found) {
        const MapRecord now = CellSubscriptionManager::GetMapCachedResourceForGridPosition(found->GridPosition);
        if (!CellSubscriptionManager::IsLoaded(CellSubscriptionManager::GridToCell(found->GridPosition))) return false;
        const MapCacheResource *here = now.get(), &then = *found;
        return !here || typeid(*here) != typeid(then) || here->Level != then.Level;
    });
}

static bool ShowsCity(const KingdomGridHandler &map) {
    using CellSubscriptionManager::GridToCell;
    return GridToCell(GridPosition::Nearest(map.currentGridRefferencePoint))
           == GridToCell(Game::m_User->GridPosition());
}

Routine<> UISearchMapPopup::ISearch() {
    lastSearchedType = selectedResourceType;
    lastSearchedLevel = CurrentLevel;
    resourcesOnMap.clear();
    co_await EndOfFrame();
    co_await IFind();
    // Only what is in view is loaded: there may be some near the player's city, or in the player's own kingdom.
    if (KingdomGridHandler *map = KingdomGridHandler::Instance(); resourcesOnMap.empty() && !ShowsCity(*map)) {
        map->CenterOnCastle();
        co_await IFind();
    }
    if (resourcesOnMap.empty()) LogResult();
    if (resourcesOnMap.empty() && lastSearchedType == Type::Monster && !IsSuperWonder()
        && Game::SearchMapConfig.Level >= lastSearchedLevel) {
        // None is loaded near the player's city: let the servers find or create one there.
        const Waiting waiting(_search);
        Coordinates place;
        const Response response = co_await GameManager::GetMonster(lastSearchedLevel, place);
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

// Somebody is already there, one of the player's armies will be, or it belongs to an event.
static bool IsOccupied(const MapRecord &record) {
    const auto marchesThere = [&record](const MarchingArmy &army) { return army.Way.To() == record->GridPosition; };
    if (std::ranges::any_of(Game::Marches.Armies, marchesThere)) return true;
    if (const auto *fort = dynamic_cast<const MonsterFortCacheResource *>(record.get())) return fort->HasExpireTimer();
    return !dynamic_cast<const GatherPointCacheResource *>(record.get())
           && !dynamic_cast<const MonsterCacheResource *>(record.get());
}

void UISearchMapPopup::Find() {
    using CellSubscriptionManager::GetAllResourcesOfType;
    const int kingdom = Game::m_User->KingdomId;
    if (FindsBetter(lastSearchedType, lastSearchedLevel)) {
        resourcesOnMap = GetAllResourcesOfType(lastSearchedType, 0, kingdom);
        std::erase_if(resourcesOnMap, [this](const MapRecord &found) {
            return found->Level < lastSearchedLevel || found->Level == GetMaxValueForMapRes(lastSearchedType);
        });
        const QPointF middle = KingdomGridHandler::Instance()->currentGridRefferencePoint;
        std::stable_sort(resourcesOnMap.begin(), resourcesOnMap.end(), [middle](const auto &a, const auto &b) {
            return a->DistanceToPosition(middle) < b->DistanceToPosition(middle);
        });
    } else {
        resourcesOnMap = GetAllResourcesOfType(lastSearchedType, lastSearchedLevel, kingdom);
    }
    std::erase_if(resourcesOnMap, IsOccupied);
    if (lastSearchedType == Type::Monster && Game::SearchMapConfig.Level >= lastSearchedLevel)
        std::erase_if(resourcesOnMap, [](const MapRecord &found) {
            return found->DistanceToPlayer() > Game::SearchMapConfig.Distance;
        });
}

void UISearchMapPopup::LogResult() const {
    RequestManager::LogMetric("tapSearchMapResources", {{"searchType", static_cast<int>(lastSearchedType)},
                                                        {"searchLevel", lastSearchedLevel},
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
