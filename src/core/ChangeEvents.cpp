#define CHANGE_EVENT
#include "core/ChangeEvents.h"
