#include "quests/CityQuests.h"
#include "core/ChangeEvents.h"
#include "net/PushHandlers.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestTexts.h"

void CityQuest::Read(Node json) {
    Fields{json}("id", ID)("requirement", Requirements);
    Requirements.OwnerId = ID;
    Kind = ReadQuestCategory(json["category"]);
}

QString CityQuest::GetShortDescription() const { return QuestShortDescription(Kind, Requirements); }

namespace GameManager {

std::vector<CityQuest> cityQuests;
std::optional<CityQuest> recommendedQuest;

void SetCityQuests(Node quests) {
    using enum CityQuest::Category;
    cityQuests.clear();
    recommendedQuest.reset();
    if (quests["recommendedQuest"].IsObject()) recommendedQuest.emplace().Read(quests["recommendedQuest"]);
    constexpr std::pair<const char *, CityQuest::Category> lists[] = {{"completed", Completed},
                                                                      {"build", Build},
                                                                      {"train", Train},
                                                                      {"research", Research},
                                                                      {"miscellaneous", Miscellaneous}};
    for (const auto &[name, category] : lists)
        for (const json::value &quest : quests["questsLists"][name].Elements()) {
            cityQuests.emplace_back().Read(quest);
            cityQuests.back().QuestCategory = category;
        }
}

} // namespace GameManager

static void OnRefreshQuests(Node data) {
    if (!data["quests"]) return;
    GameManager::SetCityQuests(data["quests"]);
    GameManager::OnUpdateTownMissions();
}

static const PushHandlers pushes{{"onRefreshQuests", OnRefreshQuests}};
