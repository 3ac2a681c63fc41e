#include "ui/widgets/UIComponentRedDot.h"
#include "localization/Format.h"
#include "platform/Tween.h"

void UIComponentRedDot::componentComplete() {
    setVisible(false);
    Component::componentComplete();
}

void UIComponentRedDot::Show(const QString &value, bool updateEffect) {
    const QString text = value == "0" || (value.isEmpty() && _label->text().isEmpty()) ? "!" : value;
    const bool isNews = !isVisible() || (!text.isEmpty() && text != _label->text());
    if (!text.isEmpty()) _label->setText(text);
    setVisible(true);
    if (!updateEffect || !isNews || !isVisible()) return; // with a hidden button
    StopRoutines();
    StartRoutine(Pulse());
}

void UIComponentRedDot::ToggleVisibility(bool show, const QString &value, bool updateEffect) {
    if (show)
        Show(value, updateEffect);
    else
        Hide();
}

void UIComponentRedDot::ToggleVisibility(std::int64_t count) {
    ToggleVisibility(count > 0, Utils::FormatNumberKiloPlus(count), true);
}

void UIComponentRedDot::Hide() { setVisible(false); }

void UIComponentRedDot::SetHint(bool isHint) {
    if (std::exchange(isHint_, isHint) != isHint) emit isHintChanged();
}

Routine<> UIComponentRedDot::Pulse() {
    co_await Tween(0.3, QEasingCurve::OutQuad, [this](double t) { setScale(1 + 0.2 * t); });
    co_await Tween(0.3, QEasingCurve::InQuad, [this](double t) { setScale(1.2 - 0.2 * t); });
}

#include "moc_UIComponentRedDot.cpp"
