#define CHANGE_EVENT [[gnu::init_priority(200)]] // some subscribe as the program starts
#include "account/AccountEvents.h"
