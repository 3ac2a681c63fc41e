#define CHANGE_EVENT
#include "messaging/MessagingEvents.h"
