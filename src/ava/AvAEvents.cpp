#define CHANGE_EVENT
#include "ava/AvAEvents.h"
