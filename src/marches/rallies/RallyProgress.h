// The progress of a rally, described the same way wherever it is shown.
#pragma once
#include "marches/Rally.h"

struct Progress {
    double part = 0; // 0 to 1, for a bar
    QString text;
    bool isOver = false;
};

// In preparation, waiting for members, marching, or arrived.
Progress ProgressOf(const Rally &rally);
