// The data that defines a tutorial. TutorialHandler plays it, and TutorialManager shows it.
//
//     {.id = BuildFarmMessage, .text = OnboardingBuildFarm, .target = FreePlot<FARM>, .isDone = IsMenuOpen<FARM>}
#pragma once
#include <QQuickItem>
#include <vector>

// What the player should tap.
struct TutorialTarget {
    QQuickItem *item = nullptr; // null if it isn't there
    QRectF area = {};           // a part of the item; empty for all of it
    bool isComing = false;      // not there yet, but still loading
};

struct TutorialStep {
    int id = 0;                           // the servers' number
    QString (*text)() = nullptr;          // what the adviser says
    TutorialTarget (*target)() = nullptr; // where the hand points; nothing else can be tapped meanwhile
    // Whether the player has done the step, in whatever way. If not set, a tap is enough: on the target's button or,
    // without a target, anywhere. Such a step is skipped if its button isn't there.
    bool (*isDone)() = nullptr;
    void (*begin)() = nullptr;  // brings the target into sight; repeated while the target is loading
    bool spawnsMonster = false; // asks the servers to place one near the player's city
    double resultSeconds = 0;   // how long the player sees the result before the next step
};

struct TutorialModule {
    std::vector<TutorialStep> steps;
    bool (*isDone)() = nullptr; // nothing is left to do in this module
};
