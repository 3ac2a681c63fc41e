// Drops touches that Qt would deliver to the wrong item: a control takes only one finger, the second of two quick taps
// must not hit what has appeared since the first, and a closing window gets none. Button defines which taps are quick,
// and has further rules for them.
#pragma once
#include <QPointF>

class QPointerEvent;
class QQuickItem;

class TouchFilter {
  public:
    explicit TouchFilter(QQuickItem &stage) : stage_(stage) {}
    bool Accepts(QPointerEvent &event);          // false: drop it before Qt delivers it
    void OnChange();                             // call it when a screen or view appears or goes
    static void CancelTouches(QQuickItem &item); // ends all touches on it
    // Whether this is a second finger on a control in front of the world, which must ignore it.
    static bool IsMeantForControl(QQuickItem &world, QPointerEvent &event);

  private:
    QQuickItem &stage_;
    double changed_ = -1;
    QPointF tapped_;
};
