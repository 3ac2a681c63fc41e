#define CHANGE_EVENT
#include "commanders/CommanderEvents.h"
