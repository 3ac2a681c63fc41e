#define CHANGE_EVENT [[gnu::init_priority(200)]] // some subscribe as the program starts
#include "alliances/AllianceEvents.h"
