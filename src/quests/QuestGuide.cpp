#include "quests/QuestGuide.h"
#include "city/BuildingsTypes.h"
#include "city/scene/CityGuides.h"
#include "core/GameManager.h"
#include "platform/Routine.h"
#include "quests/CityQuests.h"
#include "quests/QuestTexts.h"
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

void GuideQuest(QuestRequirements quest) {
    const int building = quest.Type == "research" ? BuildingsTypes::UNIVERSITY
                         : quest.Type == "train"  ? BuildingsTypes::BARRACKS
                                                  : QuestBuilding(quest.What);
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
