#define CHANGE_EVENT
#include "city/CityEvents.h"
