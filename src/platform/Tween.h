// Animation over time: calls `apply` with the eased progress, from 0 to 1, once a frame or every `step` seconds. Each
// call redraws the screen, so animations that run while the player does nothing should set a `step`.
//
//     co_await Tween(0.2, QEasingCurve::OutBack, [this](double t) { setScale(t); });
#pragma once
#include "platform/Routine.h"
#include <QEasingCurve>

Routine<> Tween(double seconds, QEasingCurve ease, std::function<void(double)> apply, double step = 0);
