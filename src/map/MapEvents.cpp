#define CHANGE_EVENT
#include "map/MapEvents.h"
