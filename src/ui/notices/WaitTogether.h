// For two buttons that order the same, such as a training and an instant training: while one waits for its reply, the
// other waits, too. Otherwise the player could order it twice.
#pragma once
#include "ui/controls/Button.h"

inline void WaitTogether(Button *one, Button *other) {
    QObject::connect(one, &Button::loadingChanged, other, [=] { other->setLoading(one->loading()); });
    QObject::connect(other, &Button::loadingChanged, one, [=] { one->setLoading(other->loading()); });
}
