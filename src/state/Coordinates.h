// A position on the kingdom map, as the servers send it.
#pragma once
#include "platform/Json.h"
#include <QPointF>

struct Coordinates {
    int K = 0; // real kingdom id
    int X = 0, Y = 0;
    int DisplayedK = 0; // the kingdom's number as players see it

    Coordinates() = default;
    Coordinates(int x, int y) : X(x), Y(y) {}
    void Read(Node json);

    QPointF Get2DCoordinates(int k) const; // the same position in kingdom k, as a position in the world grid
    QString ToString() const { return QString("Coordinates: X: %1, Y: %2").arg(X).arg(Y); }
};
