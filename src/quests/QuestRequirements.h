#pragma once
#include "platform/Json.h"

// What a quest or a task asks for.
struct QuestRequirements {
    QString Type, What;
    int Level = 0;
    std::int64_t HowMany = 0;
    int Times = 0;
    int OwnerId = 0; // the quest or task

    void Read(Node json) {
        Fields{json}("type", Type)("what", What)("level", Level)("howMany", HowMany)("times", Times);
    }
};

enum class QuestCategory : std::int32_t { None, Completed, Train, Build, Research, Miscellaneous };
