// The last known definitions of the game and the servers' identifier of them, kept between sessions.
#pragma once
#include "platform/UnreadJson.h"

namespace ConfigCache {

// The identifier to show the gate: "EMPTY" unless both files are there and whole.
json::value GetConfigId();
// The cached document; no text when there is none.
UnreadJson GetLocalConfigData();

// Lays the tables that changed over the cached ones, and returns the whole document.
UnreadJson Update(Node changedTables, Node identifier);
void Release(); // once the tables have been filled; what they still need of the document stays
void Delete();

} // namespace ConfigCache
