// Animation over time: calls `apply` once a frame with the eased progress, from 0 to 1. Those that run on their own
// should set a longer `step`, in seconds: each redraws the screen.
//
//     co_await Tween(0.2, QEasingCurve::OutBack, [this](double t) { setScale(t); });
#pragma once
#include "platform/Routine.h"
#include <QEasingCurve>

Routine<> Tween(double seconds, QEasingCurve ease, std::function<void(double)> apply, double step = 0);
