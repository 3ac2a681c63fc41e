// Random numbers for lifelike animations.
#pragma once
#include <QRandomGenerator>

inline double RandomBetween(double least, double most) {
    return least + (most - least) * QRandomGenerator::global()->generateDouble();
}
