// How full the player's piggy bank is, and whether its content can be bought.
#pragma once
#include "events/GameEvent.h"

struct PiggyBankStage {
    int Stage = 0, Stages = 0;
    std::int64_t Points = 0, FirstMilestone = 0, SecondMilestone = 0;
    QString PackId;               // store pack that opens it
    bool IsFinishedEarly = false; // the player has opened all stages

    explicit PiggyBankStage(const GameEventComponent &details);
    bool IsFull() const { return Points >= SecondMilestone; }
    bool CanBeOpened() const { return !IsFinishedEarly && Points >= FirstMilestone; }
};
