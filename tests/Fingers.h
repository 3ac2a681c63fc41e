// A phone's display: it tells a window what fingers do on it, as the system does.
#pragma once
#include <QEventPoint>
#include <QPointingDevice>
#include <QWindow>
#include <map>

class Fingers {
  public:
    explicit Fingers(QWindow &window);

    void Press(QPointF at, int finger = 0) { Tell(finger, QEventPoint::Pressed, at); }
    void Move(QPointF to, int finger = 0) { Tell(finger, QEventPoint::Updated, to); }
    void Release(int finger = 0) { Tell(finger, QEventPoint::Released, down_.at(finger)); } // where it was last
    void Tap(QPointF at, int finger = 0);
    void Cancel(); // the system takes them all, for instance for a call
    bool IsDown(int finger = 0) const { return down_.contains(finger); }
    QPointF At(int finger = 0) const { return down_.at(finger); }

  private:
    void Tell(int finger, QEventPoint::State what, QPointF at);

    QWindow &window_;
    QPointingDevice display_;
    std::map<int, QPointF> down_;
};
