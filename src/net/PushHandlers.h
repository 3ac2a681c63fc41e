// What the servers push without being asked: the wire name beside the function that applies it. Each subsystem has a
// table of its own; all are registered anew on every connection, and called on the main thread in the order of arrival.
//
//     static const PushHandlers pushes{{"onRefreshPower", OnRefreshPower}, {"onRefreshUser", OnRefreshUser}};
#pragma once
#include "platform/Json.h"
#include <functional>

class PushHandlers {
  public:
    struct Row {
        const char *event;
        std::function<void(const JsonPtr &data)> apply; // a function that takes a Node will do
    };
    PushHandlers(std::initializer_list<Row> rows);

    static void RegisterAll(); // on the current connection
};
