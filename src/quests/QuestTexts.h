// Texts that tell the player what quests and tasks ask for.
#pragma once
#include "quests/QuestRequirements.h"

// The building type for a number or a name: "6", "farm", "lumberCamp". NONE for anything else.
int QuestBuilding(const QString &what);

// The text of that term with {AMOUNT} replaced; some have a separate text for an amount of 1.
QString CountText(const QString &term, std::int64_t amount);

// "Quest 12" if the text is empty: the servers may send quests of kinds that the texts don't know yet.
QString TextOrNumber(const QString &text, int questId);

// How the text is built: depends on the type of an event's task, or on the category of a quest or chapter task.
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
