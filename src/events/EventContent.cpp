#include "events/EventContent.h"

#include "moc_EventContent.cpp"
