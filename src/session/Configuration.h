// The configuration document: every definition of the game, sent by the servers at the start of a session. It is read
// into tables, which the subsystems hold in headers of their own. Its text stays for the records that wait to be used.
#pragma once
#include "platform/UnreadJson.h"

namespace GameManager {

// Reads the tables that the document has; the others stay as they are. An error names the table in which it occurred
// and leaves the rest of it unread. Of the largest tables each record is read when it is first used.
void LoadDataFromConfig(const UnreadJson &document);

} // namespace GameManager

namespace Game {

// Empties the tables to which a document adds. Part of every reset of the session, or they would hold all twice.
void ResetDefinitions();

} // namespace Game
