#include "ui/widgets/AmountControl.h"
#include "core/utils/Format.h"
#include "platform/Numbers.h"

void AmountControl::Awake() {
    slider->setStep(1);
    connect(slider, &Slider::valueChanged, this, [this] {
        ShowValue();
        emit valueChanged(Value());
    });
    connect(slider, &Slider::rangeChanged, this, &AmountControl::ShowValue);
    connect(inputField, &InputField::editingFinished, this, &AmountControl::TakeTyped);
    addButton->SetButtonActions([this] { SetValue(Value() + deltaValue); });
    substractButton->SetButtonActions([this] { SetValue(Value() - deltaValue); });
    ShowValue();
}

int AmountControl::Value() const { return Truncate<int>(slider->value()); }

void AmountControl::SetRange(int minimum, int maximum) {
    slider->setMinimum(minimum);
    slider->setMaximum(maximum);
}

void AmountControl::ShowValue() {
    inputField->setText(Utils::FormatNumber(Value()));
    addButton->setDimmed(slider->value() >= slider->maximum());
    substractButton->setDimmed(slider->value() <= slider->minimum());
}

void AmountControl::TakeTyped() {
    // What the field itself shows has separators.
    if (inputField->text() == Utils::FormatNumber(Value())) return;
    bool isNumber = false;
    const std::uint32_t typed = inputField->text().trimmed().toUInt(&isNumber);
    if (isNumber) slider->setValue(typed);
    ShowValue();
}

#include "moc_AmountControl.cpp"
