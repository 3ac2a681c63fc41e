#include "ui/controls/Toggle.h"

Toggle::Toggle(QQuickItem *parent) : Button(parent) {
    connect(this, &Button::clicked, this, [this] { setIsOn(!_isOn); });
}

#include "moc_Toggle.cpp"
