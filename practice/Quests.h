// Counts the player's actions for the town's quests, the daily tasks, the chapter book and the events.
#pragma once
#include <cstdint>
#include <string>

namespace practice {

class Server;

// What the player has done, in the quests' terms: "train" "infantry", "gather" "wood", "upgrade" "farm" …
struct PlayerAction {
    std::string type, what;
    std::int64_t amount = 1;
    int level = 0;
};
void CountAction(Server &server, const PlayerAction &action);
void CountForEventTasks(Server &server, const PlayerAction &action); // CountAction() calls these two
void CountForEvents(Server &server, const PlayerAction &action);

// For the login: creates missing quests and tasks.
void UpdateQuests(Server &server);
// Replaces the timed quests of a kind: "daily", "alliance" or "vip".
void RefreshQuests(Server &server, const std::string &kind);

} // namespace practice
