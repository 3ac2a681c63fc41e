// Requests for quests, daily tasks, the chapter book and the daily bonus.
#pragma once
#include "net/RequestManager.h"

enum class TimeBasedQuestType : std::int32_t;

namespace RequestManager {

Routine<Response> CollectCityQuest(int questId);
inline constexpr Operation CollectAllCityQuest("city.questsHandler.collectAllQuests");
inline constexpr Operation DismissCityQuest("city.cityHandler.skipQuest", Digits<int>("questId"));

Routine<Response> StartTimeBasedQuest(int questId, TimeBasedQuestType questType);
Routine<Response> CollectTimeBasedQuest(int questId, TimeBasedQuestType questType);
Routine<Response> CollectAllTimeBasedQuest(TimeBasedQuestType questType);

Routine<Response> CollectDailyTask(int taskId = -1); // -1 for all that are done
inline constexpr Operation CollectThresholdChest("city.cityHandler.collectThresholdChest", Number<int>("threshold"));
inline constexpr Operation CollectDailyReward("city.cityHandler.collectDailyBonus", TrueWhen("videoAd"),
                                              TrueWhen("facebookLike"), TrueWhen("autoClose"));

inline constexpr Operation ChapterBookCollectTask("city.chaptersHandler.collectTask", Number<int>("chapterId"),
                                                  Number<int>("taskId"));
inline constexpr Operation ChapterBookCollectChapter("city.chaptersHandler.collectChapter", Number<int>("chapterId"));

} // namespace RequestManager
