#include "ui/framework/PanAndZoom.h"
#include "platform/Tween.h"
#include "ui/controls/Taps.h"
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
    if (!fingers_) {
        StopGliding();
        if (now < seenAt_) Taps::OnCatch();
        strayed_ = 0;
        pressed_ = middle;
        aimed_ = ToWorld(middle);
        pressedAt_ = now;
    }
    const QPointF way = middle - pressed_;
    strayed_ = fingers > 1 ? qInf() : std::max({strayed_, std::abs(way.x()), std::abs(way.y())});
    if (fingers == fingers_ && strayed_ > tapRange && !isFixed) {
        const double passed = std::max(now - movedAt_, 0.004);
        const double weight = std::min(1., passed * 25);
        speed_ = speed_ * (1 - weight) + (middle - middle_) / passed * weight;
        Place(Corner() + middle - middle_, Zoom());
        if (fingers > 1 && spread_ > 0) ZoomAbout(middle, spread / spread_);
    } else
        speed_ = {};
    fingers_ = fingers;
    middle_ = middle;
    spread_ = spread;
    movedAt_ = now;
}

void PanAndZoom::Release() {
    if (!std::exchange(fingers_, 0)) return;
    // In a slow tap, a finger may tremble as on a small button, though the view begins to follow. Throws are quicker.
    constexpr double slow = 0.3, trembling = Taps::finger / 2;
    if (strayed_ > (FrameLoop::Now() - pressedAt_ > slow ? trembling : tapRange)) {
        if (FrameLoop::Now() - movedAt_ < 0.08) gliding_.Start(IRollOut());
    } else if (!IsCovered() && Taps::IsMeant(*this, {.isFree = isFixed})) {
        // While the view is fixed, as in the tutorial, nothing else comes below a finger: each quick tap counts.
        Taps::OnTap(0); // a button that comes up here is another one
        OnTap(Corner() + aimed_ * Zoom());
    }
}

Routine<> PanAndZoom::IRollOut() {
    for (QPointF speed = speed_; std::hypot(speed.x(), speed.y()) > 15;) {
        co_await NextFrame();
        if (!isVisible()) break; // a hidden map doesn't update its Corner()
        if (std::hypot(speed.x(), speed.y()) > Taps::gliding) seenAt_ = FrameLoop::Now() + 0.1;
        const double passed = std::min(FrameLoop::FrameTime(), 0.05);
        Place(Corner() + speed * passed, Zoom());
        speed *= std::exp(-3.5 * passed);
    }
}

void PanAndZoom::GlideTo(QPointF place, double seconds) {
    StopGliding();
    const Sight from(Corner(), Zoom()), to(QPointF(width(), height()) / 2 - place * Zoom(), Zoom());
    if (seconds > 0)
        gliding_.Start(IGlide(from, to, seconds, QEasingCurve::InOutQuad));
    else
        Place(to.first, to.second);
}

void PanAndZoom::Approach(double factor) {
    StopGliding();
    if (isFixed) return;
    const QPointF middle(width() / 2, height() / 2);
    const Sight to(Corner(), Zoom()), from(middle + (to.first - middle) * factor, to.second * factor);
    approached_ = to;
    gliding_.Start(IGlide(from, to, 0.35, QEasingCurve::OutCubic));
}

Routine<> PanAndZoom::IGlide(Sight from, Sight to, double seconds, QEasingCurve ease) {
    const auto move = [this, from, to](double t) {
        const QPointF before = Corner();
        Place(from.first * (1 - t) + to.first * t, from.second * (1 - t) + to.second * t);
        if (!approached_ && Corner() != before) OnFlight(); // it may be there already, or at the world's edge
    };
    co_await Tween(seconds, ease, move);
    approached_.reset();
}

void PanAndZoom::StopGliding() {
    gliding_.StopAll();
    if (const auto end = std::exchange(approached_, {})) Place(end->first, end->second);
}

void PanAndZoom::OnFlight() { seenAt_ = FrameLoop::Now() + 0.3; }

void PanAndZoom::mousePressEvent(QMouseEvent *event) { Hold(1, event->position(), 0); }
void PanAndZoom::mouseMoveEvent(QMouseEvent *event) { Hold(1, event->position(), 0); }
void PanAndZoom::mouseReleaseEvent(QMouseEvent *) { Release(); }

// The thumb that holds the phone may rest on the view. Then the next finger taps and drags alone, unless both move.
void PanAndZoom::LetRest(const QTouchEvent &event) {
    constexpr double rest = 1; // seconds; a pinch begins sooner
    const bool isNext = event.touchPointStates() & QEventPoint::Pressed && event.pointCount() == 2;
    for (const QEventPoint &point : event.points()) {
        const bool hasMoved = (point.scenePosition() - point.scenePressPosition()).manhattanLength() > tapRange;
        const bool isHeld = point.state() != QEventPoint::Pressed && point.state() != QEventPoint::Released;
        if (point.id() == resting_ && (!isHeld || (hasMoved && fingers_))) resting_ = -1;
        if (isNext && isHeld && fingers_ == 1 && strayed_ <= tapRange && FrameLoop::Now() > pressedAt_ + rest) {
            resting_ = point.id();
            fingers_ = 0;
        }
    }
}

void PanAndZoom::touchEvent(QTouchEvent *event) {
    if (TouchFilter::IsMeantForControl(*this, *event)) return event->ignore();
    LetRest(*event);
    QPolygonF fingers;
    for (const QEventPoint &point : event->points())
        if (point.state() != QEventPoint::Released && point.id() != resting_)
            fingers << mapFromScene(point.scenePosition());
    if (event->type() == QEvent::TouchCancel) {
        fingers_ = 0;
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
