// Small helpers for scene items and their pictures.
#pragma once
#include <QString>

class QQuickItem;

namespace TransformExtensions {

// Destroys all children at the end of the frame, the last one first. They stay attached until then, while
// TransformEx::Clear detaches them immediately.
QQuickItem *Clear(QQuickItem *item);

} // namespace TransformExtensions

namespace Utils {

void ClearChildren(QQuickItem *parent); // like TransformEx::Clear, but does nothing during shutdown

// Feedback for a tap on a tab or an entry: shrinks its width a little and restores it.
void ScaleTarget(QQuickItem *target);

// The number at the end of a building's picture name. Only Ombrelay has different pictures for levels above 21.
int GetBuildingLevelIcon(int realLevel, int type);

} // namespace Utils
