// The configuration document: all definitions of the game, sent by the servers at the start of a session. It is read
// into tables, which the subsystems declare in their headers. Its text is kept for the records that are parsed later.
#pragma once
#include "platform/UnreadJson.h"

namespace GameManager {

// Reads the tables that the document contains; the others stay unchanged. An error is recorded with the name of its
// table, whose rest stays unread. The records of the largest tables are only parsed on first use.
void LoadDataFromConfig(const UnreadJson &document);

} // namespace GameManager

namespace Game {

// Clears the tables that a document appends to. Part of every session reset; otherwise they would have duplicates.
void ResetDefinitions();

} // namespace Game
