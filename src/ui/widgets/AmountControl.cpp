#include "ui/widgets/AmountControl.h"
#include "localization/Format.h"
#include "platform/Numbers.h"
#include <QLocale>

void AmountControl::Awake() {
    slider->setStep(1);
    connect(slider, &Slider::valueChanged, this, [this] {
        ShowValue();
        emit valueChanged(Value());
    });
    connect(slider, &Slider::rangeChanged, this, &AmountControl::ShowValue);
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
    addButton->setDimmed(slider->value() >= slider->maximum());
    substractButton->setDimmed(slider->value() <= slider->minimum());
}

void AmountControl::TakeTyped() {
    QString text = inputField->text();
    text.remove(QLocale().groupSeparator()); // typed numbers may contain separators, as the shown ones do
    for (QChar &digit : text)                // Arabic keyboards have their own digits
        if (digit.isDigit()) digit = QChar('0' + digit.digitValue());
    bool isNumber = false;
    const std::uint32_t typed = text.trimmed().toUInt(&isNumber);
    if (isNumber) slider->setValue(typed);
    ShowValue();
}

#include "moc_AmountControl.cpp"
