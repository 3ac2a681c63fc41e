#include "quests/PlayerQuests.h"
#include "core/GameManager.h"
#include "localization/ScriptLocalization.h"
#include "quests/CityQuests.h"

void QuestRewards::Read(Node json) {
    *this = {};
    Fields{json}("power", Power)("gold", Gold)("alliancePoints", AlliancePoints)("resources", Resources);
    for (const json::value &element : json["items"].Elements()) {
        // Either {"id": 7, "amount": 3} or {"7": 3}.
        const Node item(element);
        int id = ConvertJson::ToInt32(item["id"]), amount = ConvertJson::ToInt32(item["amount"]);
        if (!item["id"] && item.Size() > 0) {
            id = ConvertJson::KeyTo<int>(item.Members().begin()->key());
            amount = ConvertJson::ToInt32(item.Members().begin()->value());
        }
        if (id >= 1) Items[id] += amount;
    }
}

void TimeBasedQuest::Read(Node json) {
    Fields{json}("id", Id)("timeNeeded", TimeNeeded)("typeId", QuestRarity)("rewards", Rewards);
    const std::string status = ConvertJson::ToUtf8(json["status"]);
    QuestStatus = status == "available"   ? Status::Available
                  : status == "started"   ? Status::Started
                  : status == "completed" ? Status::Completed
                                          : Status::None;
}

QuestRefreshTimer::QuestRefreshTimer(Node json, Kind k) : QueueTimer(json), kind(k) {
    Description = kind == Kind::Daily      ? ScriptLocalization::DailyQuest()
                  : kind == Kind::Alliance ? ScriptLocalization::AllianceQuest()
                                           : ScriptLocalization::VipQuest();
}

QString QuestRefreshTimer::GetStringType() const {
    return kind == Kind::Daily ? "dailyQuest" : kind == Kind::Alliance ? "allianceQuest" : "vipQuest";
}

namespace Game {

PlayerQuests Quests;

void UpdateChapterBookTasks(int chapterId, Node taskStates) {
    ChapterBook *chapter = ChapterBookDefinitions.Find(chapterId);
    for (const auto &[position, state] : taskStates.Members()) {
        if (state.is_null()) return;
        const int place = ConvertJson::KeyTo<int>(position);
        if (!chapter || place < 1 || place > std::ssize(chapter->ChapterBookTasks)) continue;
        ChapterBookTask &task = chapter->ChapterBookTasks[place - 1];
        if (const Node status = Node(state)["status"]) {
            task.TaskIsCompleted = ConvertJson::ToInt32(status) == 0;
            task.TaskIsClaimed = ConvertJson::ToInt32(status) == 1;
        }
        task.TaskCounterValue = Quests.ChapterBookTaskCounters.Get(task.TaskCounterId, task.TaskCounterValue);
        Fields{state}("counter", task.TaskCounterValue);
    }
}

void UpdateChapters() {
    // After the last chapter the current one is beyond the book's end, which leaves the last one's chest claimed.
    for (auto &[id, chapter] : ChapterBookDefinitions) {
        if (id > Quests.CurrentChapterBookIndex) continue;
        const auto &tasks = chapter.ChapterBookTasks;
        chapter.IsChapterCompletedAndClaimed =
            id < Quests.CurrentChapterBookIndex
            && std::all_of(tasks.begin(), tasks.end(), [](const ChapterBookTask &task) { return task.TaskIsClaimed; });
    }
}

void UpdateCurrentChapterAllTasksCounters() {
    ChapterBook *chapter = ChapterBookDefinitions.Find(Quests.CurrentChapterBookIndex);
    if (!chapter) return;
    for (ChapterBookTask &task : chapter->ChapterBookTasks)
        task.TaskCounterValue = Quests.ChapterBookTaskCounters.Get(task.TaskCounterId, task.TaskCounterValue);
}

bool IsChapterBookActive() {
    return ChapterBookDefinitions.Contains(Quests.CurrentChapterBookIndex)
           && !std::prev(ChapterBookDefinitions.end())->second.IsChapterCompletedAndClaimed;
}

void ResetQuests() {
    Quests = {};
    GameManager::cityQuests.clear();
    GameManager::recommendedQuest.reset();
    GameManager::isDailyQuestInProgress = GameManager::isAllianceQuestInProgress = GameManager::isVipQuestInProgress =
        false;
}

} // namespace Game

namespace GameManager {

void UpdateAllCompletedQuests() {
    const auto completed = [](const std::vector<TimeBasedQuest> &quests) {
        return std::count_if(quests.begin(), quests.end(), [](const TimeBasedQuest &quest) {
            return quest.QuestStatus == TimeBasedQuest::Status::Completed;
        });
    };
    const PlayerQuests &all = Game::Quests;
    UpdateCompletedQuests(
        static_cast<int>(completed(all.dailyQuests) + completed(all.allianceQuests) + completed(all.vipQuests)));
}

void UpdateAllAvailableQuests() {
    const PlayerQuests &all = Game::Quests;
    UpdateAvailableQuests(static_cast<int>(all.dailyQuests.size() + all.allianceQuests.size() + all.vipQuests.size()));
}

static void SetTimer(std::shared_ptr<QuestRefreshTimer> &timer, Node json, QuestRefreshTimer::Kind kind,
                     bool &isRunning) {
    InstallTimer(timer, std::make_shared<QuestRefreshTimer>(json, kind), isRunning);
    isRunning = timer->TimeLeft() >= 1;
}

void SetDailyQuestTimer(Node json) {
    SetTimer(Game::Quests.m_DailyQuestTimer, json, QuestRefreshTimer::Kind::Daily, isDailyQuestInProgress);
}
void SetAllianceQuestTimer(Node json) {
    SetTimer(Game::Quests.m_AllianceQuestTimer, json, QuestRefreshTimer::Kind::Alliance, isAllianceQuestInProgress);
}
void SetVipQuestTimer(Node json) {
    SetTimer(Game::Quests.m_VipQuestTimer, json, QuestRefreshTimer::Kind::Vip, isVipQuestInProgress);
}

} // namespace GameManager
