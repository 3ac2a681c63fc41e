#define CHANGE_EVENT [[gnu::init_priority(200)]] // before static objects that subscribe
#include "research/ResearchEvents.h"
