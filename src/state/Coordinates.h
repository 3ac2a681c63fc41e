// A position on the kingdom map, as the servers send it: the kingdom and the position inside it.
#pragma once
#include "state/Positions.h"

struct Coordinates {
    int K = 0; // real kingdom id
    int X = 0, Y = 0;
    int DisplayedK = 0; // the kingdom's number as players see it

    Coordinates() = default;
    Coordinates(int x, int y) : X(x), Y(y) {}
    void Read(Node json);

    GridPosition Get2DCoordinates(int k) const; // the same position in kingdom k
    QString ToString() const { return QString("Coordinates: X: %1, Y: %2").arg(X).arg(Y); }
};
