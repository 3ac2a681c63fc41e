#include "ui/widgets/AmountControl.h"
#include "core/utils/Text.h"
#include "localization/Format.h"
#include "platform/Numbers.h"
#include <QLocale>

void AmountControl::Awake() {
    slider->setStep(1);
    connect(slider, &Slider::valueChanged, this, [this] {
        ShowValue();
        emit valueChanged(Value());
    });
    connect(slider, &Slider::rangeChanged, this, &AmountControl::ShowLimits); // the player may be typing
    connect(inputField, &InputField::editingFinished, this, &AmountControl::TakeTyped);
    connect(inputField, &InputField::activeFocusChanged, this, [this](bool isTyping) {
        if (!isTyping) return;
        // Cleared, so that the player types a new number and not digits behind the old one.
        inputField->setPlaceholder(inputField->text());
        inputField->setText({});
    });
    addButton->SetButtonActions([this] { SetValue(Value() + deltaValue); }, [this] { emit moreWanted(); });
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
    ShowLimits();
}

void AmountControl::ShowLimits() {
    addButton->setDimmed(slider->value() >= slider->maximum());
    substractButton->setDimmed(slider->value() <= slider->minimum());
}

void AmountControl::TakeTyped() {
    // Typed numbers may contain separators, as the shown ones do.
    const QString text = Utils::RemoveWhiteSpaces(inputField->text()).remove(QLocale().groupSeparator());
    if (!text.isEmpty() && Utils::GetNumbers(text) == text) slider->setValue(text.toDouble()); // up to its maximum
    ShowValue();
}

#include "moc_AmountControl.cpp"
