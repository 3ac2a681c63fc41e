// What has happened in the city while the player was away. CityHerald tells it.
#pragma once
#include "platform/Json.h"
#include "ui/notices/UIComponentNotification.h"

struct CityNews {
    int tile = 0; // where it has happened
    QString sprite, text;
    bool isBuilt = false; // the building there is new, or has a new level
    UIComponentNotification::Rewards losses = {};
    std::uint32_t report = 0; // in the mail, to which a tap leads; 0: to the building

    // Of the jobs that have ended. `known` is what the player knew when they left (state/Absence.h). Successes of more
    // than a day's work aren't among them, as they have a scene of their own, which begins now.
    static std::vector<CityNews> OfJobs(Node known);
};
