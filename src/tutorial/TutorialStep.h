// What tutorials are made of: rows of data, which TutorialHandler plays and TutorialManager shows.
//
//     {.id = BuildFarmMessage, .text = OnboardingBuildFarm, .target = FreePlot<FARM>, .isDone =
//     IsOpen<UIDrawerBuildMenu>}
#pragma once
#include <QQuickItem>
#include <vector>

// What the player is to tap.
struct TutorialTarget {
    QQuickItem *item = nullptr; // none: it is not there
    QRectF area = {};           // of the item; empty for all of it
    bool isComing = false;      // not there yet: what shows it is still being loaded
};

struct TutorialStep {
    int id = 0;                           // by which the servers know it
    QString (*text)() = nullptr;          // what the adviser says
    TutorialTarget (*target)() = nullptr; // where the hand points; nothing else can be tapped meanwhile
    // Whether the player has done it, by whatever way. Without it a tap is enough: on the target's button, or anywhere.
    // One on a button that isn't there is left out.
    bool (*isDone)() = nullptr;
    void (*begin)() = nullptr;  // brings the target into sight, again and again while it is still coming
    bool spawnsMonster = false; // the servers are to put one near the player's city
    double savour = 0;          // seconds that the player looks on once it is done
};

struct TutorialModule {
    std::vector<TutorialStep> steps;
    bool (*isDone)() = nullptr; // there is nothing left for the player to do in it
};
