#include "quests/QuestRequests.h"
#include "quests/PlayerQuests.h"

namespace RequestManager {

namespace {
struct Routes {
    const char *start, *collect, *collectAll;
};
const Routes &RoutesOf(TimeBasedQuestType type) {
    static constexpr Routes routes[] = {
        {"city.cityHandler.startDailyQuest", "city.cityHandler.collectDailyQuest",
         "city.cityHandler.collectAllDailyQuests"},
        {"city.cityHandler.startAllianceQuest", "city.cityHandler.collectAllianceQuest",
         "city.cityHandler.collectAllAllianceQuests"},
        {"city.cityHandler.startVipQuest", "city.cityHandler.collectVipQuest", "city.cityHandler.collectAllVipQuests"}};
    return routes[static_cast<int>(type)];
}
} // namespace

Routine<Response> CollectCityQuest(int questId) {
    json::object body{{"questId", std::to_string(questId)}};
    const auto waiting =
        std::ranges::count(Game::Quests.cityQuests, CityQuest::Category::Completed, &CityQuest::QuestCategory);
    if (waiting == 5) body["resetQuests"] = true; // the list is full: ask for a new one
    return Command("city.cityHandler.collectQuest", std::move(body));
}

Routine<Response> StartTimeBasedQuest(int questId, TimeBasedQuestType questType) {
    return Command(RoutesOf(questType).start, {{"questId", std::to_string(questId)}});
}

Routine<Response> CollectTimeBasedQuest(int questId, TimeBasedQuestType questType) {
    return Command(RoutesOf(questType).collect, {{"questId", std::to_string(questId)}});
}

Routine<Response> CollectAllTimeBasedQuest(TimeBasedQuestType questType) {
    return Command(RoutesOf(questType).collectAll);
}

Routine<Response> CollectDailyTask(int taskId) {
    json::object body;
    if (taskId != -1) body["taskId"] = taskId;
    return Command("city.cityHandler.collectDailyTask", std::move(body));
}

} // namespace RequestManager
