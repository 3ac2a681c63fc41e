#include "quests/QuestGuide.h"
#include "account/AccountDoors.h"
#include "alliances/AllianceCommands.h"
#include "city/BuildingsTypes.h"
#include "city/City.h"
#include "city/scene/CityGuides.h"
#include "commanders/CommanderDoors.h"
#include "map/MapDoors.h"
#include "map/Monsters.h"
#include "map/places/UISearchMapPopup.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestTexts.h"
#include "research/ResearchDoors.h"
#include "research/ResearchTypes.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "tutorial/Guides.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"

namespace GameManager {

namespace {

// ---- On the kingdom map

// The player can attack monsters up to one level above the strongest one defeated so far.
int MonsterLevel(const QuestRequirements &quest) {
    using Kind = KingdomsHandler::MonsterKingdomType;
    const bool isSuper = Game::m_User && Game::m_User->KingdomId == Game::SuperKingdom.RealKingdomID;
    const int next = Game::Monsters.Of(isSuper ? Kind::Super : Kind::Normal).LastKilledMonsterLevel + 1;
    return quest.Level > 0 ? std::min(quest.Level, next) : next;
}

Routine<> IPointAtSearch() {
    co_await UntilRaised(ScreenManager::Instance()->onScreenShow);
    const auto *sheet = Component::FindFirst<UISearchMapPopup>();
    if (sheet) UIManager::AddGuideArrow(sheet->_search);
}

void SearchMap(const QuestRequirements &quest) {
    using Type = MapCacheResource::ResourceType;
    const auto &names = ResourcesTypes::stringId;
    const auto resource = std::ranges::find(names, quest.What.toStdString());
    const Type type = quest.What == "monsterFort" || quest.What == "fort" ? Type::Fort
                      : quest.Type != "gather"                            ? Type::Monster
                      : resource == names.end()                           ? Type::Food
                                                                          : static_cast<Type>(resource - names.begin());
    MapDoors::OpenSearch(type, type == Type::Monster ? MonsterLevel(quest) : quest.Level);
    StartRoutine(IPointAtSearch());
}

// ---- In the city

// Opens the building's window, or leads to a plot where it can be built.
void OpenOrBuild(int building, const std::function<void(int tile)> &open) {
    const auto tile = GetBuildingTileId(building);
    tile ? open(*tile) : GuideConstruction(building);
}

void GuideInCity(const QuestRequirements &quest) {
    const QString &type = quest.Type;
    constexpr int secureAccount = 910;
    if (type == "miscellaneous" && quest.OwnerId == secureAccount) return AccountDoors::SecureAccount();
    if (type == "miscellaneous" || type == "alliance" || type == "help" || quest.What == "alliance")
        return LaunchJoinAllianceOrAllianceWindow();
    if (type == "lootCrate") return SetQuestGuide(GuideType::Tavern);
    if (type == "equipment" || type == "supply") return CommanderDoors::OpenCommanders();
    if (type == "research")
        return OpenOrBuild(BuildingsTypes::UNIVERSITY,
                           [&](int) { ResearchDoors::OpenUniversity(ResearchTypes::GetResearchType(quest.What)); });
    if (type == "train")
        return OpenOrBuild(BuildingsTypes::BARRACKS, [&](int tile) {
            constexpr const char *types[] = {"", "infantry", "ranged", "cavalry", "siege"};
            const auto troops = std::ranges::find(types, quest.What.toStdString());
            const bool isAny = troops == std::end(types);
            ResearchDoors::OpenBarracks(tile, isAny ? 0 : static_cast<std::uint32_t>(troops - std::begin(types)),
                                        static_cast<std::uint32_t>(std::max(0, isAny ? 0 : quest.Level)));
        });
    const int building = QuestBuilding(quest.What);
    if (building == BuildingsTypes::NONE) return ShowNextBuilding();
    if (quest.Level > 1) return GuideBuildingUpgrade(building, quest.Level);
    GuideConstruction(building);
}

Routine<> IGuideInCity(QuestRequirements quest) {
    ScreenManager::Instance()->HideAll();
    if (!IsCityViewActive()) {
        OpenCityView();
        co_await Seconds(0.5);
    }
    GuideInCity(quest);
}

} // namespace

void GuideQuest(QuestRequirements quest) {
    if (quest.Type == "gather" || quest.Type == "destroy" || quest.Type == "useStamina") {
        ScreenManager::Instance()->HideAll();
        return SearchMap(quest);
    }
    StartRoutine(IGuideInCity(std::move(quest)));
}

void GuideNextBuilding() {
    const auto &quests = Game::Quests.cityQuests;
    const auto isWaiting = [](const CityQuest &quest) { // for this builder, while the other one may work on the first
        return quest.QuestCategory == CityQuest::Category::Build
               && !Game::IsBuildingType(QuestBuilding(quest.Requirements.What));
    };
    const auto quest = std::ranges::find_if(quests, isWaiting);
    if (quest != quests.end()) return GuideQuest(quest->Requirements);
    StartRoutine(IGuideInCity({}));
}

} // namespace GameManager
