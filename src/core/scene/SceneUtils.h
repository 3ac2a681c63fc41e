// Small operations on items of the scene, and on the pictures they show.
#pragma once
#include <QString>

class QQuickItem;

namespace TransformExtensions {

// Destroys all children at the end of the frame, the last one first, and leaves them attached until then;
// TransformEx::Clear detaches them at once.
QQuickItem *Clear(QQuickItem *item);

} // namespace TransformExtensions

namespace Utils {

void ClearChildren(QQuickItem *parent); // as TransformEx::Clear, but not while the game ends

// The answer to a tap on a tab or an entry: it becomes a little narrower and springs back.
void ScaleTarget(QQuickItem *target);

// The number at the end of a building's picture. Only Ombrelay draws the levels above 21 apart.
int GetBuildingLevelIcon(int realLevel, int type);

} // namespace Utils
