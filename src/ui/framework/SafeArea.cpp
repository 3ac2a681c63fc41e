#include "ui/framework/SafeArea.h"
#include "platform/Scenes.h"
#include <QQmlProperty>

void SafeArea::componentComplete() {
    Component::componentComplete();
    QQmlProperty::write(this, "anchors.fill", QVariant::fromValue(parentItem()));
    WhileAlive(Scenes::CoveredEdges.Subscribe([this](const QMarginsF &covered) {
        QQmlProperty::write(this, "anchors.leftMargin", covered.left());
        QQmlProperty::write(this, "anchors.topMargin", covered.top());
        QQmlProperty::write(this, "anchors.rightMargin", covered.right());
        QQmlProperty::write(this, "anchors.bottomMargin", covered.bottom());
    }));
}

#include "moc_SafeArea.cpp"
