// Who hears which finger, where Qt would hand it on to others: one finger a control, the second of two quick taps for
// what lay there at first, and none for a window that goes. Button knows which taps are quick, and what it makes of
// them.
#pragma once
#include <QPointF>

class QPointerEvent;
class QQuickItem;

class FingerRules {
  public:
    explicit FingerRules(QQuickItem &stage) : stage_(stage) {}
    bool MayHear(QPointerEvent &event);  // whether anybody may; asked before Qt looks for who does
    void OnChange();                     // of what lies below the fingers: a screen or a view comes or goes
    static void LetGo(QQuickItem &item); // whatever is down on it
    // A second finger on a control that lies in front of the world, which is not to hear it.
    static bool HasComeThrough(QQuickItem &world, QPointerEvent &event);

  private:
    QQuickItem &stage_;
    double changed_ = -1;
    QPointF tapped_;
};
