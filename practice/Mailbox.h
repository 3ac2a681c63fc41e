// The player's mail in the sample world: assets/practice/mail.json has one thread of every kind at the start. What a
// line there does not tell is filled in: a report needs no more than its "type" and "details", a message of a member of
// the alliance no more than "from".
#pragma once
#include "platform/Json.h"

namespace practice {

class Server;

json::object UnreadThreads(Server &server); // by category
void TellUnread(Server &server);            // how much is new

// Adds a thread as the document has them and tells the client.
void DeliverReport(Server &server, std::string_view type, json::object details);
void DeliverInGroup(Server &server, std::string_view group, json::object details); // "Gather", "Trade"
void DeliverMessage(Server &server, std::size_t member, std::string_view subject, std::string_view text);

} // namespace practice
