// The last known definitions of the game and the servers' identifier of them, kept between sessions.
#pragma once
#include "platform/Json.h"

namespace ConfigCache {

// The identifier to show the gate: "EMPTY" unless both files are there and whole.
json::value GetConfigId();
// The cached document; none when there is none.
JsonPtr GetLocalConfigData();

// Lays the tables that changed over the cached ones, and returns the whole document.
JsonPtr Update(const JsonPtr &changedTables, Node identifier);
void Release(); // frees the document's memory, once its tables have been filled
void Delete();

} // namespace ConfigCache
