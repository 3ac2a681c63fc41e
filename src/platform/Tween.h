// Movement over time: calls apply with the eased progress, from 0 to 1, once a frame. What moves by itself, while
// nobody does anything, names a step of some more time: each draws the screen anew.
//
//     co_await Tween(0.2, QEasingCurve::OutBack, [this](double t) { setScale(t); });
#pragma once
#include "platform/Routine.h"
#include <QEasingCurve>

Routine<> Tween(double seconds, QEasingCurve ease, std::function<void(double)> apply, double step = 0);
