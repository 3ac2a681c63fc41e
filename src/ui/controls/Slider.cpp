#include "ui/controls/Slider.h"

Slider::Slider(QQuickItem *parent) : ProgressBar(parent) {
    setSolid(true);
    setKeepMouseGrab(true); // a list around it must not scroll meanwhile
}

void Slider::setMinimum(qreal minimum) {
    Set(_minimum, minimum, &Slider::rangeChanged);
    setValue(_value);
}

void Slider::setMaximum(qreal maximum) {
    Set(_maximum, maximum, &Slider::rangeChanged);
    setValue(_value);
}

void Slider::setStep(qreal step) {
    Set(_step, step, &Slider::rangeChanged);
    setValue(_value);
}

void Slider::setValue(qreal value) {
    const qreal range = std::max(0.0, _maximum - _minimum);
    qreal above = value - _minimum;
    if (_step > 0) above = std::round(above / _step) * _step;
    above = std::clamp(above, 0.0, range);
    setFillAmount(range > 0 ? above / range : 0);
    Set(_value, _minimum + above, &Slider::valueChanged);
}

void Slider::Follow(QMouseEvent *event) {
    // The middle of the knob lies under the finger, and the knob stays on the bar.
    const qreal before = _value, way = width() - height();
    if (way > 0) setValue(_minimum + (event->position().x() - height() / 2) / way * (_maximum - _minimum));
    if (_value != before) emit moved();
}

#include "moc_Slider.cpp"
