#include "events/tasks/TasksEventTask.h"
#include "core/utils/Text.h"
#include "localization/Localization.h"

void TasksEventTask::Read(Node json) {
    Fields{json}("id", Id)("day", Day)("points", Points)("progress", Progress)("requirement", TaskQuestRequirements);
    Fields{json["rewards"]}("items", Items);
    TaskQuestRequirements.OwnerId = Id;
    TaskQuestRequirements.Type = StringExtensions::FirstCharToLower(TaskQuestRequirements.Type); // sent either way
    const std::string status = ConvertJson::ToUtf8(json["status"]);
    CurrentStatus = status == "completed"   ? Status::Completed
                    : status == "collected" ? Status::Collected
                    : json["requirement"]   ? Status::Active
                                            : Status::Unavailable;
}

std::int64_t TasksEventTask::Target() const {
    if (TaskQuestRequirements.Times > 0) return TaskQuestRequirements.Times;
    return std::max<std::int64_t>(1, TaskQuestRequirements.HowMany); // an upgrade to a level has no number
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
