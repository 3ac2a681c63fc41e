// A task of a tasks event, which has new ones on each of five days.
#pragma once
#include "items/ItemModel.h"
#include "quests/QuestRequirements.h"

struct TasksEventTask {
    enum class Status { Unavailable = -1, Active, Completed, Collected };

    int Id = 0, Day = 0;
    int Points = 0; // part of its reward
    int Progress = 0;
    Status CurrentStatus = Status::Unavailable;
    QuestRequirements TaskQuestRequirements;
    std::vector<ItemModel> Items;

    void Read(Node json);
    std::int64_t Target() const;
    bool IsAvailableForCollect() const { return CurrentStatus == Status::Completed; }
    bool IsCollected() const { return CurrentStatus == Status::Collected; }
};

// By day; within it, tasks with a reward to collect come first, collected ones last.
void OrderTasksList(std::vector<TasksEventTask> &tasks);

// A task of an event that has to be done in another game.
struct GameEventExternalTask {
    enum class TaskStatus { NotStarted, Active, Completed, Collected };

    int Id = 0;
    int Progress = 0;
    TaskStatus Status = TaskStatus::NotStarted;
    QuestRequirements Requirement; // its What is the term of the title
    std::vector<ItemModel> Items;

    void Read(Node json);
    QString GetExternalTaskTitle() const;
};
