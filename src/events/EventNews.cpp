#define CHANGE_EVENT [[gnu::init_priority(200)]] // constructed before the static subscriptions
#include "events/EventNews.h"
