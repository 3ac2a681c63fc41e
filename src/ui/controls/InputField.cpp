#include "ui/controls/InputField.h"
#include "ui/theme/Theme.h"
#include <QMouseEvent>
#include <QQuickWindow>

void InputField::setText(const QString &text) {
    Theme::loadFontsFor(text);
    Set(text_, text, &InputField::textChanged);
}

void InputField::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemActiveFocusHasChanged && window()) {
        window()->removeEventFilter(this);
        if (data.boolValue) window()->installEventFilter(this);
    }
    Frame::itemChange(change, data);
}

// Ends the input before other items get the touch, so that a tapped button already sees the typed text.
bool InputField::eventFilter(QObject *window, QEvent *event) {
    QPointF point;
    if (event->type() == QEvent::MouseButtonPress)
        point = static_cast<QMouseEvent *>(event)->scenePosition();
    else if (event->type() == QEvent::TouchBegin)
        point = static_cast<QTouchEvent *>(event)->points().first().scenePosition();
    else
        return Frame::eventFilter(window, event);
    if (!contains(mapFromScene(point))) setFocus(false);
    return false;
}

#include "moc_InputField.cpp"
