// Events for changes of the map, its bookmarks and its wonders. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

namespace GameManager {

inline Event<> OnRefreshLastKilledMonsterLevel, OnUpdateSavedBookmarks, OnSavedBookmarks, UpdateWonderTitles;

} // namespace GameManager
