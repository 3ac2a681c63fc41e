#define CHANGE_EVENT
#include "items/ItemEvents.h"
