// Events for changes of the map, its bookmarks and its wonders. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> OnRefreshLastKilledMonsterLevel, OnUpdateSavedBookmarks, OnSavedBookmarks, UpdateWonderTitles;

} // namespace GameManager

#undef CHANGE_EVENT
