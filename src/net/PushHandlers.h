// Tables of the servers' push events and the functions that apply them. Each subsystem has its own table. All handlers
// are registered on every new connection, and called on the main thread in the order of arrival.
//
//     static const PushHandlers pushes{{"onRefreshPower", OnRefreshPower}, {"onRefreshUser", OnRefreshUser}};
#pragma once
#include "platform/Json.h"
#include <functional>

class PushHandlers {
  public:
    struct Row {
        const char *event;
        std::function<void(const JsonPtr &data)> apply; // may also be a function that takes a Node
    };
    PushHandlers(std::initializer_list<Row> rows);

    // On the current connection. Pushes then wait until the player's data is read: it may be older than they are, and
    // would undo them.
    static void RegisterAll();
    static void ApplyWaiting(); // call after reading it; from now on, pushes are applied when they arrive
};
