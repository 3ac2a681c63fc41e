#define CHANGE_EVENT
#include "store/StoreNews.h"
