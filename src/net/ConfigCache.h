// Caches the game's definitions and the servers' identifier for that version between sessions.
#pragma once
#include "platform/UnreadJson.h"

namespace ConfigCache {

// The identifier for the gate query; "EMPTY" unless both files exist and are intact.
json::value GetConfigId();
// The cached document; empty if there is none.
UnreadJson GetLocalConfigData();

// Replaces the changed tables in the cached document, writes it and its identifier to disk, and returns the whole
// document.
UnreadJson Update(Node changedTables, Node identifier);
void Release(); // call after reading the tables; parts of the document that they still use stay in memory
void Delete();

} // namespace ConfigCache
