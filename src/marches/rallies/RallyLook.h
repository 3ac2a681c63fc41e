// How far a rally is, in the same words wherever it is shown.
#pragma once
#include "marches/Rally.h"

struct Progress {
    double part = 0; // 0 to 1, for a bar
    QString text;
    bool isOver = false;
};

// It prepares, waits for members, marches, has arrived.
Progress ProgressOf(const Rally &rally);
