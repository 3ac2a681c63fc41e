#include "ui/controls/Slider.h"
#include "platform/FrameLoop.h"
#include "ui/controls/Taps.h"
#include <private/qquickflickable_p.h>

Slider::Slider(QQuickItem *parent) : ProgressBar(parent) { setSolid(true); }

void Slider::setMinimum(qreal minimum) {
    Set(minimum_, minimum, &Slider::rangeChanged);
    setValue(value_);
}

void Slider::setMaximum(qreal maximum) {
    Set(maximum_, maximum, &Slider::rangeChanged);
    setValue(value_);
}

void Slider::setStep(qreal step) {
    Set(step_, step, &Slider::rangeChanged);
    setValue(value_);
}

void Slider::setValue(qreal value) {
    const qreal range = std::max(0.0, maximum_ - minimum_);
    qreal above = value - minimum_;
    if (step_ > 0) above = std::round(above / step_) * step_;
    above = std::clamp(above, 0.0, range);
    setFillAmount(range > 0 ? above / range : 0);
    Set(value_, minimum_ + above, &Slider::valueChanged);
}

bool Slider::IsInScrollingView() const {
    for (const QQuickItem *around = parentItem(); around; around = around->parentItem())
        if (const auto *view = qobject_cast<const QQuickFlickable *>(around))
            if (view->isInteractive() && view->contentHeight() > view->height()) return true;
    return false;
}

void Slider::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemVisibleHasChanged && data.boolValue) shown_ = FrameLoop::Now();
    ProgressBar::itemChange(change, data);
}

// While it keeps the mouse, no view around it scrolls.
void Slider::mousePressEvent(QMouseEvent *event) {
    pressedX_ = event->position().x();
    pressedAt_ = event->globalPosition();
    ignoresTap_ = !Taps::IsMeant(*this, {.changed = shown_});
    setKeepMouseGrab(!ignoresTap_ && !IsInScrollingView());
    if (keepMouseGrab()) MoveTo(pressedX_);
}

void Slider::mouseMoveEvent(QMouseEvent *event) {
    constexpr qreal aside = 6; // less than it takes to scroll
    const QPointF way = event->globalPosition() - pressedAt_;
    if (std::abs(way.x()) > std::max(aside, std::abs(way.y()))) setKeepMouseGrab(true);
    if (keepMouseGrab()) MoveTo(event->position().x());
}

// After a short tap in a view, only the global position of the release is right.
void Slider::mouseReleaseEvent(QMouseEvent *event) {
    constexpr qreal still = 10;
    const bool isTap = (event->globalPosition() - pressedAt_).manhattanLength() < still;
    if (!keepMouseGrab() && isTap && !ignoresTap_) MoveTo(pressedX_);
    setKeepMouseGrab(false);
}

void Slider::MoveTo(qreal x) {
    // The middle of the knob lies under the finger, and the knob stays on the bar.
    const qreal before = value_, way = width() - height();
    if (way > 0) setValue(minimum_ + (x - height() / 2) / way * (maximum_ - minimum_));
    if (value_ != before) emit moved();
}

#include "moc_Slider.cpp"
