// Positions of tiles on the kingdom map: two types, so that the compiler keeps them apart. KingdomsHandler converts
// between them. The difference of two positions is a QPoint.
#pragma once
#include "platform/Json.h"
#include <QPointF>

// In the grid of the whole world. There, a QPointF is a place between tiles, for instance that of an army on its way.
struct GridPosition {
    int x = 0, y = 0;

    static GridPosition Nearest(QPointF place) { return {qRound(place.x()), qRound(place.y())}; }
    void Read(Node json) { Fields{json}("x", x)("y", y); }
    bool IsNull() const { return x == 0 && y == 0; } // often stands for an unknown position
    explicit operator QPointF() const { return QPointF(x, y); }

    bool operator==(const GridPosition &) const = default;
    QPoint operator-(GridPosition from) const { return {x - from.x, y - from.y}; }
    GridPosition operator+(QPoint way) const { return {x + way.x(), y + way.y()}; }
    GridPosition operator-(QPoint way) const { return {x - way.x(), y - way.y()}; }
};

// Inside a kingdom, as players see it.
struct DisplayPosition {
    int x = 0, y = 0;

    void Read(Node json) { Fields{json}("x", x)("y", y); }

    bool operator==(const DisplayPosition &) const = default;
    QPoint operator-(DisplayPosition from) const { return {x - from.x, y - from.y}; }
};
