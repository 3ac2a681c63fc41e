#define CHANGE_EVENT
#include "account/AccountEvents.h"
