// Commands for the tasks of events. They update the event with the result and notify the player of failures.
#pragma once
#include "events/GameEvent.h"

class Button;

namespace GameManager {

void ClaimTasksEventTask(int eventId, int taskId, Button *button);
void GuideEventTask(const QuestRequirements &task); // goes to where it is done

// For tasks in another game.
void StartExternalTask(int eventId, int taskId, Button *button);
void ClaimExternalTask(int eventId, int taskId, Button *button);

} // namespace GameManager
