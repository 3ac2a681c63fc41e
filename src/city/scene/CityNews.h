// Something that has happened in the city while the player was away. CityHerald tells it.
#pragma once
#include "platform/Json.h"
#include "state/Absence.h"
#include "ui/notices/UIComponentNotification.h"

struct CityNews {
    int tile = 0; // where it has happened
    QString sprite, text;
    bool isBuilt = false; // the building there is new, or has a new level
    UIComponentNotification::Rewards losses = {};
    std::uint32_t report = 0; // in the mail, to which a tap leads; 0: to the building
    Absence::Unseen unseen = Absence::current;

    // For players who return: the jobs that are running when they leave, and the news of one that has ended meanwhile.
    // A success of more than a day's work has a scene of its own instead.
    static json::value RunningJobs();
    static void TellOfJob(Node known);
};
