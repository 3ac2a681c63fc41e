#include "PushTest.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestEvents.h"

namespace {

struct QuestPushTest : PushTest {
    static std::string Tasks() { // ID and progress, and "!" if it can be collected
        std::string text;
        for (const DailyTask &task : Game::Quests.dailyTasks)
            text += Text(task.Id, task.Progress) + (task.IsCompleted ? "! " : " ");
        return text;
    }
    static std::string Chests() { // "o": opened, "!": can be opened
        std::string text;
        for (const DailyTaskThreshold &chest : Game::Quests.dailyTaskThresholds)
            text += std::to_string(chest.Key) + (chest.IsCollected ? "o " : chest.CanBeCollected() ? "! " : " ");
        return text;
    }
    static std::string CityQuests() {
        std::string text;
        for (const CityQuest &quest : Game::Quests.cityQuests)
            text += Text(quest.ID, static_cast<int>(quest.QuestCategory)) + " ";
        return text;
    }
};

TEST_F(QuestPushTest, TheTasksOfTheDay) {
    LISTEN(UpdateDailyTasks), LISTEN(UpdateDailyTaskPoints), LISTEN(UpdateDailyTaskThresholds);
    const auto points = [] { return Text(Game::Quests.m_dailyTasksPoints); };
    Check({
        {"onRefreshDailyTasks",
         R"([{"id":7,"progress":2,"status":"active","requirement":{"type":"train","what":"troops","howMany":10}},
             {"id":8,"progress":1,"status":"completed","requirement":{"howMany":1}}])",
         Tasks, "8 1! 7 2 ", "UpdateDailyTasks"},
        {"onUpdatedDailyTask", R"({"7":{"progress":9},"99":{"progress":9}})", Tasks, "8 1! 7 9 ", "UpdateDailyTasks"},
        {"onUpdatedDailyTask", R"({"8":{"status":"collected"},"7":{"progress":10}})", Tasks, "7 10! ",
         "UpdateDailyTasks"},
        {"onRefreshPoints", R"({"points":45})", points, "45", "UpdateDailyTaskPoints"},
        {"onRefreshPoints", R"({"points":30})", points, "45", "UpdateDailyTaskPoints"}, // an outdated push
        {"onRefreshThreshold", R"({"20":{"status":"collected"},"40":{"status":"Collected"},"60":null,"80":{}})", Chests,
         "20o 40! 80 ", "UpdateDailyTaskThresholds"},
        {"onCollectThresholdChest", R"({"threshold":40})", Chests, "20o 40o 80 ", "UpdateDailyTaskThresholds"},
        {"onCollectThresholdChest", R"({"threshold":60})", Chests, "20o 40o 80 "},
        {"onRefreshPoints", R"({"points":0})", points, "0", "UpdateDailyTaskPoints"}, // a new day
    });
    server.Push("onRefreshDailyTasks", R"([{"id":1,"requirement":{"type":"destroy","what":"monster","howMany":1}}])");
    EXPECT_EQ(NoticeOf("onUpdatedDailyTask", R"({"1":{"progress":1}})"), "Task complete | Defeat a monster");
    EXPECT_EQ(NoticeOf("onUpdatedDailyTask", R"({"1":{"progress":1}})"), "none") << "is known already";
}

TEST_F(QuestPushTest, QuestsThatTakeTime) {
    LISTEN(OnUpdateTimeBasedMissions), LISTEN(UpdateSpeedupWindow);
    const auto daily = [] {
        std::string text = GameManager::isDailyQuestInProgress() ? "running " : "";
        for (const TimeBasedQuest &quest : Game::Quests.dailyQuests)
            text += Text(quest.Id, static_cast<int>(quest.QuestStatus)) + " ";
        return text;
    };
    const DateTime next = Game::Quests.dateForDailyQuestsRefresh;
    Check({
        {"onRefreshDailyQuests", R"([{"id":3,"status":"started"},{"id":4,"status":"available"}])", daily, "3 2 4 1 ",
         "OnUpdateTimeBasedMissions"},
        {"onRefreshDailyQuestsTimer", R"({"timeLeft":60,"realTime":90})", daily, "running 3 2 4 1 ",
         "OnUpdateTimeBasedMissions UpdateSpeedupWindow"},
        {"onDailyQuestCompleted", "{}", daily, "3 3 4 1 ", "UpdateSpeedupWindow OnUpdateTimeBasedMissions"},
    });
    EXPECT_LE(Game::Quests.m_DailyQuestTimer->TimeLeft(), 0) << "it may have been hurried";
    EXPECT_EQ(Game::Quests.dateForDailyQuestsRefresh, next) << "these came out of turn";
    PassHours(ToSeconds(next - Game::ServerNow()));
    server.Push("onRefreshDailyQuests", "[]");
    time.Advance(0.1);
    EXPECT_EQ(Game::Quests.dateForDailyQuestsRefresh, next + std::chrono::hours(6));
}

TEST_F(QuestPushTest, TheTownsQuests) {
    LISTEN(OnUpdateTownMissions);
    Check({{"onRefreshQuests",
            R"({"quests":{"questsLists":{"build":[{"id":5}],"miscellaneous":[{"id":6}],"completed":[{"id":7}]}}})",
            CityQuests, "7 1 5 3 6 5 ", "OnUpdateTownMissions"},
           {"onRefreshQuests", "{}", CityQuests, "7 1 5 3 6 5 "}});
    EXPECT_EQ(NoticeOf("onQuestCompleted",
                       R"({"id":31,"category":"build","requirement":{"type":"upgrade","what":"1","level":3}})"),
              "Quest complete | Upgrade your Castle to level 3");
}

} // namespace
