// The servers' pushes about quests, tasks and the chapter book.
#include "account/services/RateApp.h"
#include "account/signin/GooglePlayGamesManager.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "net/PushHandlers.h"
#include "quests/Achievements.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestDoors.h"
#include "quests/QuestEvents.h"
#include "ui/notices/UINotification.h"

using namespace GameManager;
using Type = TimeBasedQuestType;

namespace {

// A tap on the notice leads to the reward.
void ShowDone(const QString &title, const QString &text, const QString &icon, std::function<void()> open) {
    UINotification::Show({.title = title, .description = text, .iconName = icon, .open = std::move(open)});
}

// ---- City quests

void OnQuestCompleted(Node data) {
    CityQuest quest;
    quest.Read(data);
    ShowDone(ScriptLocalization::CompletedQuest(), quest.GetShortDescription(), "quests_icon",
             QuestDoors::OpenMissions);
    UnlockQuestAchievement(quest.ID);
    RateMyAppAfterQuest(quest.ID);
    InviteToGooglePlay(quest.ID);
}

// Waits for the definitions of the items, which are needed to show the rewards.
Routine<> IRefreshQuests(JsonPtr quests) {
    co_await Until([] { return !Game::m_Items.allItemsDict.empty(); });
    SetCityQuests(quests);
    OnUpdateTownMissions();
    UpdateAllAvailableQuests();
}

void OnRefreshQuests(const JsonPtr &data) {
    if (const JsonPtr quests = Part(data, "quests")) StartRoutine(IRefreshQuests(quests));
}

// ---- Quests that take time

template<Type type> void OnRefreshTimeBasedQuests(Node data) {
    constexpr auto interval = std::chrono::hours(6);
    const QuestsOfType known = Game::QuestsOf(type);
    Fields::ReadInto(data, known.quests);
    // New quests may also come between the refreshes, when the player uses an item or joins an alliance.
    const DateTime soon = Game::ServerNow() + std::chrono::minutes(1);
    if (known.refreshDate <= soon) known.refreshDate += interval * (1 + (soon - known.refreshDate) / interval);
    OnUpdateTimeBasedMissions();
    UpdateAllAvailableQuests();
}

template<Type type> void OnRefreshTimer(Node data) {
    SetQuestTimer(data, type);
    OnUpdateTimeBasedMissions();
    UpdateSpeedupWindow();
}

void CompleteQuest(Type type, const QString &title, const QString &text) {
    const QuestsOfType known = Game::QuestsOf(type);
    for (TimeBasedQuest &quest : known.quests)
        if (quest.QuestStatus == TimeBasedQuest::Status::Started) quest.QuestStatus = TimeBasedQuest::Status::Completed;
    if (known.timer) known.timer->ExpireTimer(); // it may have been sped up
    UpdateSpeedupWindow();
    OnUpdateTimeBasedMissions();
    ShowDone(title, text, "quests_icon", [type] { QuestDoors::OpenQuests(type); });
    UpdateAllAvailableQuests();
}

void OnDailyQuestCompleted(Node) {
    CompleteQuest(Type::Daily, ScriptLocalization::DailyQuestFinishedNotificationTitle(),
                  ScriptLocalization::DailyQuestFinishedNotificationDescription());
}
void OnAllianceQuestCompleted(Node) {
    CompleteQuest(Type::Alliance, ScriptLocalization::AllianceQuestFinishedNotificationTitle(),
                  ScriptLocalization::AllianceQuestFinishedNotificationDescription());
}
void OnVipQuestCompleted(Node) {
    CompleteQuest(Type::VIP, ScriptLocalization::VipQuestFinishedNotificationTitle(),
                  ScriptLocalization::VipQuestFinishedNotificationDescription());
}

// ---- Daily tasks

void ShowTasks() {
    std::ranges::stable_partition(Game::Quests.dailyTasks, &DailyTask::IsCompleted);
    UpdateDailyTasks();
    UpdateAllAvailableQuests();
}

void OnRefreshDailyTasks(Node data) {
    Game::Quests.dailyTasks.Read(data);
    ShowTasks();
}

void OnUpdatedDailyTask(Node data) {
    std::vector<DailyTask> &tasks = Game::Quests.dailyTasks;
    ForEach(data, [&](std::string_view id, Node change) {
        const auto task = std::ranges::find(tasks, ConvertJson::KeyTo<int>(id), &DailyTask::Id);
        if (task == tasks.end()) return;
        if (const Node progress = change["progress"]) {
            task->Progress = ConvertJson::ToInt32(progress);
            if (task->Progress < task->Requirements.HowMany || std::exchange(task->IsCompleted, true)) return;
            ShowDone(ScriptLocalization::DailyTasksFinishedNotificationTitle(), task->GetTitle(), task->GetSpriteName(),
                     QuestDoors::OpenDailyTasks);
        } else if (change["status"]) {
            tasks.erase(task); // collected
        }
    });
    ShowTasks();
}

// Pushes may arrive out of order: lower numbers are ignored, except 0, which starts a new day.
void OnRefreshPoints(Node data) {
    const Node value = data["points"];
    if (!value) return;
    std::uint32_t &points = Game::Quests.m_dailyTasksPoints;
    const std::uint32_t now = ConvertJson::ToUInt32(value);
    points = now == 0 ? 0 : std::max(points, now);
    UpdateDailyTaskPoints();
    UpdateAllAvailableQuests();
}

void OnRefreshThreshold(Node data) {
    std::vector<DailyTaskThreshold> &chests = Game::Quests.dailyTaskThresholds;
    chests.clear();
    ForEach(data, [&](std::string_view key, Node chest) {
        if (chest->is_null()) return;
        DailyTaskThreshold next;
        Fields::ReadInto(chest, next);
        next.Key = ConvertJson::KeyTo<int>(key);
        chests.push_back(std::move(next));
    });
    UpdateDailyTaskThresholds();
    UpdateAllAvailableQuests();
}

void OnCollectThresholdChest(Node data) { SetChestCollected(ConvertJson::ToInt32(data["threshold"]), true); }

// ---- The chapter book

void OnRefreshChapters(Node data) {
    ForEach(data, [](std::string_view chapter, Node tasks) {
        Game::UpdateChapterBookTasks(ConvertJson::KeyTo<int>(chapter), tasks);
    });
    UpdateChapterBookData();
}

const PushHandlers pushes{{"onQuestCompleted", OnQuestCompleted},
                          {"onRefreshQuests", OnRefreshQuests},
                          {"onRefreshDailyQuests", OnRefreshTimeBasedQuests<Type::Daily>},
                          {"onRefreshAllianceQuests", OnRefreshTimeBasedQuests<Type::Alliance>},
                          {"onRefreshVipQuests", OnRefreshTimeBasedQuests<Type::VIP>},
                          {"onRefreshDailyQuestsTimer", OnRefreshTimer<Type::Daily>},
                          {"onRefreshAllianceQuestsTimer", OnRefreshTimer<Type::Alliance>},
                          {"onRefreshVipQuestsTimer", OnRefreshTimer<Type::VIP>},
                          {"onDailyQuestCompleted", OnDailyQuestCompleted},
                          {"onAllianceQuestCompleted", OnAllianceQuestCompleted},
                          {"onVipQuestCompleted", OnVipQuestCompleted},
                          {"onRefreshDailyTasks", OnRefreshDailyTasks},
                          {"onUpdatedDailyTask", OnUpdatedDailyTask},
                          {"onRefreshPoints", OnRefreshPoints},
                          {"onRefreshThreshold", OnRefreshThreshold},
                          {"onCollectThresholdChest", OnCollectThresholdChest},
                          {"onRefreshChapters", OnRefreshChapters}};

} // namespace
