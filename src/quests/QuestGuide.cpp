#include "quests/QuestGuide.h"
#include "city/BuildingsTypes.h"
#include "city/scene/CityGuides.h"
#include "core/GameManager.h"
#include "map/places/UISearchMapPopup.h"
#include "platform/Routine.h"
#include "quests/CityQuests.h"
#include "quests/QuestTexts.h"
#include "state/Resource.h"
#include "ui/framework/GameViews.h"
#include "ui/notices/UINotification.h"

namespace GameManager {

// In the city, once it is in sight.
static Routine<> IHighlight(std::function<void()> highlight) {
    if (!IsCityViewActive()) {
        OpenCityView();
        co_await Seconds(0.5);
    }
    highlight();
}

// What is to be gathered or fought is found on the kingdom map.
static void SearchMap(const QuestRequirements &quest) {
    using Type = MapCacheResource::ResourceType;
    const auto &names = ResourcesTypes::stringId;
    const auto resource = std::ranges::find(names, quest.What.toStdString());
    const Type type = quest.What == "monsterFort" ? Type::Fort
                      : quest.Type == "destroy"   ? Type::Monster
                      : resource == names.end()   ? Type::Food
                                                  : static_cast<Type>(resource - names.begin());
    UISearchMapPopup::ShowSearchMap(type, quest.Level);
}

void GuideQuest(QuestRequirements quest) {
    const int building = quest.Type == "research" ? BuildingsTypes::UNIVERSITY
                         : quest.Type == "train"  ? BuildingsTypes::BARRACKS
                                                  : QuestBuilding(quest.What);
    if (quest.Type == "gather" || quest.Type == "destroy") return SearchMap(quest);
    if (building == BuildingsTypes::NONE) return ShowComingSoonNotification();
    const bool isAboutLevel = quest.Type == "build" || quest.Type == "upgrade";
    StartRoutine(IHighlight([=, level = isAboutLevel ? quest.Level : 1] { HighlightBuilding(building, level); }));
}

void GuideNextBuilding() {
    const auto quest = std::ranges::find(cityQuests, CityQuest::Category::Build, &CityQuest::QuestCategory);
    if (quest != cityQuests.end()) return GuideQuest(quest->Requirements);
    StartRoutine(IHighlight([] { ShowNextBuilding(); }));
}

} // namespace GameManager
