// The player's mail in the practice world. It starts with one thread of every kind from assets/practice/mail.json,
// where missing fields are filled in: a report needs only its "type" and "details", and a message from an alliance
// member only "from" to identify the sender.
#pragma once
#include "platform/Json.h"

namespace practice {

class Server;

json::object UnreadThreads(Server &server); // by category
void PushUnreadCounts(Server &server);

// These add a thread and push it to the client. The details have the same format as in mail.json.
void DeliverReport(Server &server, std::string_view type, json::object details);
void DeliverInGroup(Server &server, std::string_view group, json::object details); // "Gather", "Trade"
void DeliverMessage(Server &server, std::size_t member, std::string_view subject, std::string_view text,
                    json::object details = {});

} // namespace practice
