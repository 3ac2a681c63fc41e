#include "Fingers.h"
#include "ui/controls/Taps.h"
#include <qpa/qwindowsysteminterface.h>

using Now = QWindowSystemInterface::SynchronousDelivery;

Fingers::Fingers(QWindow &window)
    : window_(window)
    , display_("display", 1, QInputDevice::DeviceType::TouchScreen, QPointingDevice::PointerType::Finger,
               QInputDevice::Capability::Position, 4, 0) {
    QWindowSystemInterface::registerInputDevice(&display_);
}

void Fingers::Tap(QPointF at, int finger) {
    Press(at, finger);
    Release(finger);
}

void Fingers::AtOnce(const std::function<void()> &deeds) {
    isCollecting_ = true;
    deeds();
    isCollecting_ = false;
    Send();
}

void Fingers::Cancel() {
    down_.clear();
    QWindowSystemInterface::handleTouchCancelEvent<Now>(&window_, &display_);
}

void Fingers::Change(int finger, QEventPoint::State what, QPointF at) {
    down_[finger] = at;
    changes_[finger] = what;
    if (!isCollecting_) Send();
}

void Fingers::Send() {
    QList<QWindowSystemInterface::TouchPoint> points;
    for (const auto &[id, place] : down_) {
        QWindowSystemInterface::TouchPoint point;
        point.id = id;
        point.state = changes_.contains(id) ? changes_[id] : QEventPoint::Stationary;
        point.area = {window_.mapToGlobal(place), QSizeF(1, 1)};
        points << point;
    }
    for (const auto &[id, what] : changes_)
        if (what == QEventPoint::Released) down_.erase(id);
    changes_.clear();
    QWindowSystemInterface::handleTouchEvent<Now>(&window_, &display_, points);
}

bool TouchWatch::eventFilter(QObject *, QEvent *event) {
    if (!event->isPointerEvent()) return false;
    auto &touch = static_cast<QPointerEvent &>(*event);
    if (touch.isBeginEvent()) Taps::OnTouch(touch.point(0).position());
    if (touch.isEndEvent()) Taps::OnRelease();
    return false;
}
