#include "ui/controls/Toggle.h"

Toggle::Toggle(QQuickItem *parent) : Button(parent) {
    setFrame({}); // the theme picks one that tells whether it is on
    connect(this, &Button::clicked, this, [this] { setIsOn(_oneOfMany || !_isOn); });
}

#include "moc_Toggle.cpp"
