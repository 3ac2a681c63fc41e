// Drops touches that Qt would deliver to the wrong item: a control takes only one finger, a second tap must not hit
// what has appeared since the first, and a closing window gets none. Taps.h defines how soon is too soon, and has the
// rules for what changes within a window.
#pragma once
#include <QPointF>

class QPointerEvent;
class QQuickItem;

class TouchFilter {
  public:
    explicit TouchFilter(QQuickItem &stage) : stage_(stage) {}
    // false: drop it before Qt delivers it. `close` is the button that closes the foremost window: whoever closes one
    // window after the other needn't wait long.
    bool Accepts(QPointerEvent &event, const QQuickItem *close);
    bool IsSwipe() const; // whether the latest touch has moved as far as it takes to scroll a list
    void OnChange();      // call it when a screen or view appears or goes
    static void CancelTouches(QQuickItem &item); // ends all touches on it
    // Whether this is a second finger on a control in front of the world, which must ignore it.
    static bool IsMeantForControl(QQuickItem &world, QPointerEvent &event);

  private:
    QQuickItem &stage_;
    double changed_ = -1;
    QPointF tapped_, began_, movedTo_; // the last two: where the latest touch began, and where it was last
    bool closes_ = false;              // the latest tap closed a window
};
