// Selects an amount. A slider, a number field and buttons for more and less always show the same value. Drawn by
// AmountPicker.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/InputField.h"
#include "ui/controls/Slider.h"

class AmountControl : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Slider, slider)
    SCENE_REF(InputField, inputField)
    SCENE_REF(Button, addButton)
    SCENE_REF(Button, substractButton)
    Q_PROPERTY(int deltaValue MEMBER deltaValue)

  public:
    int deltaValue = 1; // how much one tap on a button adds or subtracts

    int Value() const;
    void SetValue(int value); // also in place of what the player is typing
    void Release();           // ends the typing and dragging, when the control shows another thing's amount
    void SetRange(int minimum, int maximum);

  signals:
    void valueChanged(int value);
    void moreWanted(); // the player tapped "more" at the maximum

  protected:
    void Awake() override;

  private:
    void ShowValue();
    void ShowLimits();
    std::optional<double> Typed() const; // none if it isn't a number
    void TakeTyped();
    void LimitTyped(); // to what is possible

    int before_ = 0; // the player began to type
};
