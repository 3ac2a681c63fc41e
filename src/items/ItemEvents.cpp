#define CHANGE_EVENT [[gnu::init_priority(200)]] // created early, because static objects subscribe
#include "items/ItemEvents.h"
