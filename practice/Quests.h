// What the player does counts: for the town's quests, the tasks of the day and the chapter book.
#pragma once
#include <cstdint>
#include <string>

namespace practice {

class Server;

// In the words of the quests: "train" "infantry", "gather" "wood", "upgrade" "farm" …
struct Deed {
    std::string type, what;
    std::int64_t amount = 1;
    int level = 0;
};
void Count(Server &server, const Deed &deed);
void CountEventTasks(Server &server, const Deed &deed); // two parts of that
void CountEvents(Server &server, const Deed &deed);

// For the login: there is always something to do.
void UpdateQuests(Server &server);
// Others take the place of the quests of a kind: "daily", "alliance" or "vip".
void RefreshQuests(Server &server, const std::string &kind);

} // namespace practice
