#define CHANGE_EVENT
#include "marches/MarchEvents.h"
