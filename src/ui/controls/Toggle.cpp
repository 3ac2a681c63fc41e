#include "ui/controls/Toggle.h"

Toggle::Toggle(QQuickItem *parent) : Button(parent) {
    setFrame({}); // the theme chooses one that shows whether it is on
}

void Toggle::Click() {
    if (!loading()) setIsOn(oneOfMany_ || !isOn_); // before the click, whose handlers may turn it back
    Button::Click();
}

#include "moc_Toggle.cpp"
