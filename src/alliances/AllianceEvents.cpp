#define CHANGE_EVENT
#include "alliances/AllianceEvents.h"
