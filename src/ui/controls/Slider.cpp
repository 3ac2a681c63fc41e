#include "ui/controls/Slider.h"

Slider::Slider(QQuickItem *parent) : ProgressBar(parent) {
    setSolid(true);
    setKeepMouseGrab(true); // a list around it must not scroll meanwhile
}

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

void Slider::Follow(QMouseEvent *event) {
    // The middle of the knob lies under the finger, and the knob stays on the bar.
    const qreal before = value_, way = width() - height();
    if (way > 0) setValue(minimum_ + (event->position().x() - height() / 2) / way * (maximum_ - minimum_));
    if (value_ != before) emit moved();
}

#include "moc_Slider.cpp"
