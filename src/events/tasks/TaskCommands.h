// What the player does with the tasks of events. The events take over what comes of it, and a refusal is told.
#pragma once
#include "events/GameEvent.h"

class Button;

namespace GameManager {

void ClaimTasksEventTask(int eventId, int taskId, Button *button);
void GuideEventTask(const QuestRequirements &task); // to where it is done

// Those that are done in another game.
void StartExternalTask(int eventId, int taskId, Button *button);
void ClaimExternalTask(int eventId, int taskId, Button *button);

} // namespace GameManager
