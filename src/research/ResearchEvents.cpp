#define CHANGE_EVENT
#include "research/ResearchEvents.h"
