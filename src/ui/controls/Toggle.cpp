#include "ui/controls/Toggle.h"

Toggle::Toggle(QQuickItem *parent) : Button(parent) {
    setShape({}); // the theme picks a frame that tells whether it is on
    setFrame({});
    connect(this, &Button::clicked, this, [this] { setIsOn(_oneOfMany || !_isOn); });
}

#include "moc_Toggle.cpp"
