#define CHANGE_EVENT
#include "quests/QuestEvents.h"
