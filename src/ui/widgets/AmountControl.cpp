#include "ui/widgets/AmountControl.h"
#include "core/utils/Text.h"
#include "localization/Format.h"
#include "platform/Numbers.h"

void AmountControl::Awake() {
    slider->setStep(1);
    connect(slider, &Slider::valueChanged, this, [this] {
        ShowValue();
        emit valueChanged(Value());
    });
    connect(slider, &Slider::rangeChanged, this, [this] { // the player may be typing
        LimitTyped();
        ShowLimits();
    });
    // At once, so that everything that depends on the amount, such as a price, fits what the player sees in the field.
    connect(inputField, &InputField::textChanged, this, [this] {
        if (!inputField->hasActiveFocus()) return;
        if (inputField->text().isEmpty())
            slider->setValue(before_);
        else
            TakeTyped();
    });
    connect(inputField, &InputField::editingFinished, this, &AmountControl::TakeTyped);
    connect(inputField, &InputField::activeFocusChanged, this, [this](bool isTyping) {
        if (!isTyping) return ShowValue();
        before_ = Value();
        // Cleared, so that the player types a new number and not digits behind the old one.
        inputField->setPlaceholder(inputField->text());
        inputField->setText({});
    });
    addButton->SetButtonActions([this] { SetValue(Value() + deltaValue); }, [this] { emit moreWanted(); });
    substractButton->SetButtonActions([this] { SetValue(Value() - deltaValue); });
    ShowValue();
}

int AmountControl::Value() const { return Truncate<int>(slider->value()); }

void AmountControl::SetValue(int value) {
    slider->setValue(value);
    // Windows also repeat what the player is typing. It may be deleted again.
    if (!inputField->hasActiveFocus() || Typed().value_or(Value()) == Value()) return;
    before_ = Value();
    inputField->setText(QString::number(before_));
}

void AmountControl::Release() {
    inputField->setFocus(false);
    slider->ungrabMouse();
}

void AmountControl::SetRange(int minimum, int maximum) {
    slider->setMinimum(minimum);
    slider->setMaximum(maximum);
}

void AmountControl::ShowValue() {
    const QString value = Utils::FormatNumber(Value());
    if (inputField->hasActiveFocus())
        inputField->setPlaceholder(value); // the player goes on typing
    else
        inputField->setText(value);
    ShowLimits();
}

void AmountControl::ShowLimits() {
    addButton->setDimmed(slider->value() >= slider->maximum());
    substractButton->setDimmed(slider->value() <= slider->minimum());
}

std::optional<double> AmountControl::Typed() const {
    // Typed numbers may contain separators, as the shown ones do.
    const QString text = Utils::RemoveWhiteSpaces(Utils::WithoutGroups(inputField->text()));
    return !text.isEmpty() && Utils::GetNumbers(text) == text ? std::optional(text.toDouble()) : std::nullopt;
}

void AmountControl::TakeTyped() {
    if (const auto typed = Typed()) slider->setValue(*typed); // up to its maximum
    LimitTyped();
    ShowValue();
}

// Otherwise the player would get more than the price beside it says, as soon as more is possible.
void AmountControl::LimitTyped() {
    if (inputField->hasActiveFocus() && Typed().value_or(0) > slider->maximum())
        inputField->setText(QString::number(Truncate<int>(slider->maximum())));
}

#include "moc_AmountControl.cpp"
