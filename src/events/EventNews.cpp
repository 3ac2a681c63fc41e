#define CHANGE_EVENT
#include "events/EventNews.h"
