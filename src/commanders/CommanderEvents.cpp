#define CHANGE_EVENT [[gnu::init_priority(200)]] // static initializers subscribe to them
#include "commanders/CommanderEvents.h"
