#include "ui/framework/PanAndZoom.h"
#include "platform/Tween.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/TouchFilter.h"
#include <cmath>

static bool IsCovered() {
    const ScreenManager *screens = ScreenManager::IfAny(); // null if the view is used by itself
    return screens && screens->Current && screens->Current->layerPriority >= ScreenManager::Normal;
}

// A window in front takes only one finger; further ones would go through it.
bool PanAndZoom::contains(const QPointF &point) const { return !IsCovered() && Component::contains(point); }

void PanAndZoom::Awake() {
    setAcceptedMouseButtons(Qt::LeftButton);
    setAcceptTouchEvents(true);
    setClip(true);
}

void PanAndZoom::ZoomAbout(QPointF point, qreal factor) {
    const qreal zoom = ClampZoom(Zoom() * factor);
    Place(point - ToWorld(point) * zoom, zoom);
}

// The point of the world below the finger stays there, or with two fingers the points below both.
void PanAndZoom::Hold(int fingers, QPointF middle, qreal spread) {
    const double now = FrameLoop::Now();
    if (!_fingers) {
        StopGliding();
        _isTap = true;
        _pressed = middle;
    }
    const QPointF strayed = middle - _pressed;
    _isTap = _isTap && fingers == 1 && std::max(std::abs(strayed.x()), std::abs(strayed.y())) <= tapRange;
    if (fingers == _fingers && !_isTap && !isFixed) {
        const double passed = std::max(now - _movedAt, 0.004);
        const double weight = std::min(1., passed * 25);
        _speed = _speed * (1 - weight) + (middle - _middle) / passed * weight;
        Place(Corner() + middle - _middle, Zoom());
        if (fingers > 1 && _spread > 0) ZoomAbout(middle, spread / _spread);
    } else
        _speed = {};
    _fingers = fingers;
    _middle = middle;
    _spread = spread;
    _movedAt = now;
}

void PanAndZoom::Release() {
    if (!std::exchange(_fingers, 0)) return;
    if (_isTap && !IsCovered()) // a screen may have opened since the touch began
        OnTap(_pressed);
    else if (FrameLoop::Now() - _movedAt < 0.08)
        StartRoutine(IGlide());
}

Routine<> PanAndZoom::IGlide() {
    QPointF speed = _speed;
    for (const unsigned glide = _glide; std::hypot(speed.x(), speed.y()) > 15;) {
        co_await NextFrame();
        if (glide != _glide) break;
        const double passed = std::min(FrameLoop::FrameTime(), 0.05);
        Place(Corner() + speed * passed, Zoom());
        speed *= std::exp(-3.5 * passed);
    }
}

void PanAndZoom::GlideTo(QPointF corner, double seconds) {
    StopGliding();
    if (seconds > 0)
        StartRoutine(IGlideTo(corner, seconds));
    else
        Place(corner, Zoom());
}

Routine<> PanAndZoom::IGlideTo(QPointF corner, double seconds) {
    const auto move = [this, from = Corner(), corner, glide = _glide](double t) {
        if (glide == _glide) Place(from + (corner - from) * t, Zoom());
    };
    co_await Tween(seconds, QEasingCurve::InOutQuad, move);
}

void PanAndZoom::mousePressEvent(QMouseEvent *event) { Hold(1, event->position(), 0); }
void PanAndZoom::mouseMoveEvent(QMouseEvent *event) { Hold(1, event->position(), 0); }
void PanAndZoom::mouseReleaseEvent(QMouseEvent *) { Release(); }

void PanAndZoom::touchEvent(QTouchEvent *event) {
    if (TouchFilter::IsMeantForControl(*this, *event)) return event->ignore();
    QPolygonF fingers;
    for (const QEventPoint &point : event->points())
        if (point.state() != QEventPoint::Released) fingers << mapFromScene(point.scenePosition());
    if (event->type() == QEvent::TouchCancel) {
        _fingers = 0;
    } else if (fingers.isEmpty()) {
        Release();
    } else {
        const bool two = fingers.size() > 1;
        Hold(two ? 2 : 1, two ? (fingers[0] + fingers[1]) / 2 : fingers[0],
             two ? QLineF(fingers[0], fingers[1]).length() : 0);
    }
    event->accept();
}

void PanAndZoom::wheelEvent(QWheelEvent *event) {
    StopGliding();
    if (!isFixed) ZoomAbout(event->position(), std::pow(1.0012, event->angleDelta().y()));
}

#include "moc_PanAndZoom.cpp"
