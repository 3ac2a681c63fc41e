#include "quests/CityQuests.h"
#include "account/AttributionManager.h"
#include "localization/ScriptLocalization.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestEvents.h"
#include "quests/QuestRequests.h"
#include "quests/QuestTexts.h"
#include "ui/controls/Button.h"
#include "ui/notices/Ask.h"

using enum CityQuest::Category;

void CityQuest::Read(Node json) {
    Fields{json}("id", ID)("requirement", Requirements)("rewards", Rewards)("isSkippable", Skippable);
    Requirements.OwnerId = ID;
    Kind = ReadQuestCategory(json["category"]);
}

QString CityQuest::GetShortDescription() const {
    return QuestShortDescription(QuestTextOf(Kind, Requirements), Requirements);
}
QString CityQuest::GetLongDescription() const {
    return QuestLongDescription(QuestTextOf(Kind, Requirements), Requirements);
}

namespace GameManager {

void SetCityQuests(Node quests) {
    PlayerQuests &known = Game::Quests;
    known.cityQuests.clear();
    known.recommendedQuest.reset();
    if (quests["recommendedQuest"].IsObject()) known.recommendedQuest.emplace().Read(quests["recommendedQuest"]);
    constexpr std::pair<const char *, CityQuest::Category> lists[] = {{"completed", Completed},
                                                                      {"build", Build},
                                                                      {"train", Train},
                                                                      {"research", Research},
                                                                      {"miscellaneous", Miscellaneous}};
    for (const auto &[name, category] : lists)
        for (const json::value &element : quests["questsLists"][name].Elements()) {
            CityQuest quest;
            quest.Read(element);
            quest.QuestCategory = category;
            // The servers may have written their list before they heard of it.
            if (category == Completed && known.CollectingQuestsInProgress.contains(quest.ID)) continue;
            known.cityQuests.push_back(std::move(quest));
        }
}

namespace {

void TellChange() {
    OnUpdateTownMissions();
    UpdateAllAvailableQuests();
}

Routine<> ICollect(int id) {
    PlayerQuests &known = Game::Quests;
    const auto found = std::ranges::find(known.cityQuests, id, &CityQuest::ID);
    if (found == known.cityQuests.end()) co_return;
    const CityQuest quest = *found;
    const auto place = found - known.cityQuests.begin();
    known.CollectingQuestsInProgress.insert(id);
    known.cityQuests.erase(found);
    TellChange();

    const Response response = co_await RequestManager::CollectCityQuest(id);
    if (response.IsOk()) {
        AttributionManager::TrackEvent(AttributionEvent::EventName::collectQuest);
        co_return TellRewards(ScriptLocalization::Rewards(), quest.Rewards.Lines());
    }
    known.CollectingQuestsInProgress.erase(id);
    if (std::ranges::find(known.cityQuests, id, &CityQuest::ID) == known.cityQuests.end())
        known.cityQuests.insert(known.cityQuests.begin() + std::min(place, std::ssize(known.cityQuests)), quest);
    TellChange();
    TellFailure(response);
}

Routine<> ICollectAll() {
    std::vector<CityQuest> &quests = Game::Quests.cityQuests, collected;
    const auto isDone = [](const CityQuest &quest) { return quest.QuestCategory == Completed; };
    std::ranges::copy_if(quests, std::back_inserter(collected), isDone);
    std::erase_if(quests, isDone);
    TellChange();

    const Response response = co_await RequestManager::CollectAllCityQuest();
    if (response.IsOk()) {
        AttributionManager::TrackEvent(AttributionEvent::EventName::collectQuest);
        co_return TellRewards(ScriptLocalization::Rewards(), SumOfRewards(collected));
    }
    std::erase_if(collected, [](const CityQuest &quest) {
        return std::ranges::count(Game::Quests.cityQuests, quest.ID, &CityQuest::ID) > 0;
    });
    quests.insert(quests.begin(), collected.begin(), collected.end());
    TellChange();
    TellFailure(response);
}

Routine<> IDismiss(int id, QPointer<Button> button) {
    const Waiting waiting(button);
    const Response response = co_await RequestManager::DismissCityQuest(id);
    if (!response.IsOk()) co_return TellFailure(response);
    std::erase_if(Game::Quests.cityQuests, [id](const CityQuest &quest) { return quest.ID == id; });
    TellChange();
}

} // namespace

void CollectCityQuest(int id) { StartRoutine(ICollect(id)); }
void CollectAllCityQuests() { StartRoutine(ICollectAll()); }
void DismissCityQuest(int id, Button *button) { StartRoutine(IDismiss(id, button)); }

} // namespace GameManager
