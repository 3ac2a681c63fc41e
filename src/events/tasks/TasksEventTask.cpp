#include "events/tasks/TasksEventTask.h"
#include "core/utils/Text.h"
#include "localization/Localization.h"
#include "quests/QuestTexts.h"

void TasksEventTask::Read(Node json) {
    Fields{json}("id", Id)("day", Day)("points", Points)("progress", Progress)("requirement", TaskQuestRequirements);
    Fields{json["rewards"]}("items", Items);
    const std::string status = ConvertJson::ToUtf8(json["status"]);
    CurrentStatus = status == "completed"   ? Status::Completed
                    : status == "collected" ? Status::Collected
                    : json["requirement"]   ? Status::Active
                                            : Status::Unavailable;
}

std::int64_t TasksEventTask::Target() const {
    return TaskQuestRequirements.Times > 0 ? TaskQuestRequirements.Times : TaskQuestRequirements.HowMany;
}

static QuestText TextOf(const QuestRequirements &quest) {
    using enum QuestText;
    static const std::map<QString, QuestText> texts{{"research", Research},
                                                    {"lootCrate", LootCrate},
                                                    {"blackMarket", BlackMarket},
                                                    {"dailyTask", DailyTask},
                                                    {"gather", Gather},
                                                    {"collect", AllianceGift},
                                                    {"help", AllianceHelp},
                                                    {"useStamina", Stamina},
                                                    {"increasePower", Power},
                                                    {"donateAllianceResearch", Donation},
                                                    {"destroy", Monster},
                                                    {"useSpeedUpTime", SpeedUpTime},
                                                    {"login", Login}};
    if (quest.Type == "train" && quest.What != "troops") return Train;
    if (quest.Type == "build" && !quest.What.isEmpty()) return Build;
    if (quest.Type == "miscellaneous" && quest.What == "joinAlliance") return JoinAlliance;
    const auto found = texts.find(quest.Type);
    return found == texts.end() ? Default : found->second;
}

QString TasksEventTask::GetShortDescription() const {
    return QuestShortDescription(TextOf(TaskQuestRequirements), TaskQuestRequirements);
}

void OrderTasksList(std::vector<TasksEventTask> &tasks) {
    std::ranges::stable_sort(tasks, {}, [](const TasksEventTask &task) {
        return std::tuple(task.Day, !task.IsAvailableForCollect(), task.IsCollected(), task.Id);
    });
}

void GameEventExternalTask::Read(Node json) {
    Fields{json}("id", Id)("requirement", Requirement);
    Fields{json["rewards"]}("items", Items);
    if (json["progress"]) Progress = ConvertJson::ToInt32(json["progress"]) / 100; // sent in hundredths
    const std::string status = ConvertJson::ToUtf8(json["status"]);
    Status = status == "active"      ? TaskStatus::Active
             : status == "completed" ? TaskStatus::Completed
             : status == "collected" ? TaskStatus::Collected
                                     : Status;
}

QString GameEventExternalTask::GetExternalTaskTitle() const {
    return Localization::Text(Utils::UppercaseFirst(Requirement.What));
}
