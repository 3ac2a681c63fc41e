// The windows about one thing, such as a player, a place or an event, with the doors that fill them. For tests that go
// through all windows: the others open by their names.
#pragma once
#include <QString>
#include <functional>
#include <vector>

namespace practice {
class Server;
}

using NamedWindow = std::pair<QString, std::function<void()>>;

// Call it in the game, with the map open. It puts some of the things into the world. A door opens nothing once what it
// shows is gone.
std::vector<NamedWindow> CommanderWindows(); // about a commander
std::vector<NamedWindow> SubjectWindows(practice::Server &server);
// These and those of the buildings, the kinds of items, the places for commanders' items, and the alliance's pages.
std::vector<NamedWindow> AllSubjectWindows(practice::Server &server);
