#include "quests/CityQuests.h"
#include "quests/CollectQuests.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestEvents.h"
#include "quests/QuestRequests.h"
#include "quests/QuestTexts.h"
#include "ui/controls/Button.h"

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
    known.cityQuests = {};
    known.recommendedQuest.reset();
    if (quests["recommendedQuest"].IsObject()) known.recommendedQuest.emplace().Read(quests["recommendedQuest"]);
    constexpr std::pair<const char *, CityQuest::Category> lists[] = {{"completed", Completed},
                                                                      {"build", Build},
                                                                      {"train", Train},
                                                                      {"research", Research},
                                                                      {"miscellaneous", Miscellaneous}};
    for (const auto &[name, category] : lists)
        ForEach(quests["questsLists"][name], [&](Node element) {
            CityQuest quest;
            quest.Read(element);
            quest.QuestCategory = category;
            known.cityQuests.push_back(std::move(quest));
        });
    // The servers may have sent the list before they received the requests to collect these.
    known.cityQuests.Take([](const CityQuest &quest) {
        return quest.QuestCategory == Completed && known.CollectingQuestsInProgress.contains(quest.ID);
    });
}

namespace {

void NotifyChange() {
    OnUpdateTownMissions();
    UpdateAllAvailableQuests();
}

Routine<> ICollect(std::vector<int> ids, std::function<Routine<Response>()> command) {
    std::set<int> &known = Game::Quests.CollectingQuestsInProgress;
    known.insert(ids.begin(), ids.end());
    const auto isMeant = [ids](const CityQuest &quest) { return std::ranges::count(ids, quest.ID) > 0; };
    if (!co_await CollectQuests<CityQuest>(Game::Quests.cityQuests, isMeant, std::move(command), NotifyChange))
        for (const int id : ids) known.erase(id);
}

Routine<> IDismiss(int id, QPointer<Button> button) {
    const Waiting waiting(button);
    const Response response = co_await RequestManager::DismissCityQuest(id);
    if (!response.IsOk()) co_return ShowFailure(response);
    std::erase_if(Game::Quests.cityQuests, [id](const CityQuest &quest) { return quest.ID == id; });
    if (auto &recommended = Game::Quests.recommendedQuest; recommended && recommended->ID == id) recommended.reset();
    NotifyChange();
}

} // namespace

void CollectCityQuest(int id) {
    if (std::ranges::count(Game::Quests.cityQuests, id, &CityQuest::ID))
        StartRoutine(ICollect({id}, [id] { return RequestManager::CollectCityQuest(id); }));
}

void CollectAllCityQuests() {
    std::vector<int> done;
    for (const CityQuest &quest : Game::Quests.cityQuests)
        if (quest.QuestCategory == Completed) done.push_back(quest.ID);
    StartRoutine(ICollect(std::move(done), [] { return RequestManager::CollectAllCityQuest(); }));
}

void DismissCityQuest(int id, Button *button) { StartRoutine(IDismiss(id, button)); }

} // namespace GameManager
