// The things to do in an event of tasks: five days bring new ones.
#pragma once
#include "items/ItemModel.h"
#include "quests/QuestRequirements.h"

struct TasksEventTask {
    enum class Status { Unavailable = -1, Active, Completed, Collected };

    int Id = 0, Day = 0;
    int Points = 0; // that its reward holds
    int Progress = 0;
    Status CurrentStatus = Status::Unavailable;
    QuestRequirements TaskQuestRequirements;
    std::vector<ItemModel> Items;

    void Read(Node json);
    std::int64_t Target() const;
    bool IsAvailableForCollect() const { return CurrentStatus == Status::Completed; }
    bool IsCollected() const { return CurrentStatus == Status::Collected; }
};

// By day, then what can be collected, then what is still to be done.
void OrderTasksList(std::vector<TasksEventTask> &tasks);

// What an event asks the player to do in another game.
struct GameEventExternalTask {
    enum class TaskStatus { NotStarted, Active, Completed, Collected };

    int Id = 0;
    int Progress = 0;
    TaskStatus Status = TaskStatus::NotStarted;
    QuestRequirements Requirement; // its What names the title's text
    std::vector<ItemModel> Items;

    void Read(Node json);
    QString GetExternalTaskTitle() const;
};
