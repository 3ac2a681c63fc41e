// What quests and tasks ask for, in the player's words.
#pragma once
#include "quests/QuestRequirements.h"

// A building is named by its number or by its name: "6", "farm", "lumberCamp". NONE for anything else.
int QuestBuilding(const QString &what);

// The text of that term with its {AMOUNT}; some have another for a single one.
QString CountText(const QString &term, std::int64_t amount);

// How the text comes about. The tasks of events say it of themselves; those of quests and chapters follow from the
// category.
enum class QuestText {
    Default,
    Equipment,
    Build,
    Train,
    Research,
    Monster,
    Gather,
    LootCrate,
    BlackMarket,
    DailyTask,
    AllianceGift,
    AllianceHelp,
    Stamina,
    Power,
    Donation,
    SpeedUpTime,
    Login,
    JoinAlliance
};
QuestText QuestTextOf(QuestCategory category, const QuestRequirements &requirements);

QString QuestShortDescription(QuestText text, const QuestRequirements &requirements); // one line: the goal
QString QuestLongDescription(QuestText text, const QuestRequirements &requirements);  // why; empty for some
QString EventTaskDescription(const QuestRequirements &task);                          // the goal of an event's task
