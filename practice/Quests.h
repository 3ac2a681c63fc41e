// Counts the player's actions for the town's quests, the daily tasks, the chapter book and the events.
#pragma once
#include <cstdint>
#include <string>

namespace practice {

class Server;

// An action in the quests' terms: "train" "infantry", "gather" "wood", "upgrade" "farm" …
struct Deed {
    std::string type, what;
    std::int64_t amount = 1;
    int level = 0;
};
void Count(Server &server, const Deed &deed);
void CountEventTasks(Server &server, const Deed &deed); // Count() calls these two
void CountEvents(Server &server, const Deed &deed);

// For the login: creates missing quests and tasks.
void UpdateQuests(Server &server);
// Replaces the timed quests of a kind: "daily", "alliance" or "vip".
void RefreshQuests(Server &server, const std::string &kind);

} // namespace practice
