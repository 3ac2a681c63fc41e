// Simulates a touch screen: sends a window the same touch events as the system.
#pragma once
#include <QEventPoint>
#include <QPointingDevice>
#include <QWindow>
#include <functional>
#include <map>

class Fingers {
  public:
    explicit Fingers(QWindow &window);

    void Press(QPointF at, int finger = 0) { Change(finger, QEventPoint::Pressed, at); }
    void Move(QPointF to, int finger = 0) { Change(finger, QEventPoint::Updated, to); }
    void Release(int finger = 0) { Change(finger, QEventPoint::Released, down_.at(finger)); } // at its last position
    void Tap(QPointF at, int finger = 0);
    void AtOnce(const std::function<void()> &deeds); // of several fingers, which the system reports together
    void Cancel();                                   // all touches, as the system does for instance during a call
    bool IsDown(int finger = 0) const { return down_.contains(finger); }
    QPointF At(int finger = 0) const { return down_.at(finger); }

  private:
    void Change(int finger, QEventPoint::State what, QPointF at);
    void Send();

    QWindow &window_;
    QPointingDevice display_;
    std::map<int, QPointF> down_;
    std::map<int, QEventPoint::State> changes_; // not yet sent
    bool isCollecting_ = false;
};

// For windows without a ScreenManager: tells their controls of each touch, as that does.
class TouchWatch : public QObject {
  public:
    explicit TouchWatch(QWindow &window) { window.installEventFilter(this); }
    bool eventFilter(QObject *window, QEvent *event) override;
};
