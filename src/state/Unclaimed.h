// Something that players have earned or paid for, and lose unless they collect it in time. Each subsystem lists what
// waits there; session/Losses.cpp tells players of it.
#pragma once
#include "platform/Time.h"
#include <QString>
#include <functional>
#include <vector>

struct Unclaimed {
    QString id;                 // without spaces. With the end, it tells whether players have already heard of it
    QString title, icon;        // of a notice
    DateTime end;               // when it is lost
    std::function<void()> open; // where players collect it
    bool isPaid = false;        // it came with a purchase, and is also told at once
};
