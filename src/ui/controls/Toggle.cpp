#include "ui/controls/Toggle.h"

Toggle::Toggle(QQuickItem *parent) : Button(parent) {
    setFrame({}); // the theme picks one that tells whether it is on
}

void Toggle::Click() {
    if (!loading()) setIsOn(_oneOfMany || !_isOn); // first, for whoever hears of the tap may turn it back
    Button::Click();
}

#include "moc_Toggle.cpp"
