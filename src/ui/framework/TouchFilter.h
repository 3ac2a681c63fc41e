// For the event filter of a window. In Qt, only one finger at a time can use controls: this drops the touches of others
// that would reach the wrong item. It also tells Taps.h when and where each finger comes down.
#pragma once
#include <QPointF>

class QPointerEvent;
class QQuickItem;

class TouchFilter {
  public:
    explicit TouchFilter(QQuickItem &stage) : stage_(stage) {}
    bool Accepts(QPointerEvent &event); // false: drop it before Qt delivers it
    bool IsSwipe() const;               // whether the latest touch has moved as far as it takes to scroll a list
    bool IsGrip() const;                // whether it began at the left or right edge, where a hand holds the phone
    static void CancelTouches(QQuickItem &item); // ends all touches on it
    // Whether this is a second finger on a control in front of the world, which must ignore it.
    static bool IsMeantForControl(QQuickItem &world, QPointerEvent &event);

  private:
    QQuickItem &stage_;
    QPointF began_, movedTo_; // where the latest touch began, and where it was last
};
