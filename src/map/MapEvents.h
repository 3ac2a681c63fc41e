// Events for changes of the map, its bookmarks and its wonders. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

namespace GameManager {

inline Event<> OnRefreshLastKilledMonsterLevel, OnUpdateSavedBookmarks, OnSavedBookmarks;
inline Event<> UpdateWonderTitles; // the list of their holders has been loaded
inline Event<> OnTitleGranted;     // in any kingdom: the list is out of date

} // namespace GameManager
