#include "ui/framework/SafeArea.h"
#include "platform/Scenes.h"
#include <private/qquickanchors_p.h>
#include <private/qquickitem_p.h>

void SafeArea::componentComplete() {
    Component::componentComplete();
    WhileAlive(Scenes::CoveredEdges.Subscribe([this](const QMarginsF &covered) {
        QQuickAnchors *anchors = QQuickItemPrivate::get(this)->anchors();
        anchors->setFill(parentItem());
        anchors->setLeftMargin(covered.left());
        anchors->setTopMargin(covered.top());
        anchors->setRightMargin(covered.right());
        anchors->setBottomMargin(covered.bottom());
    }));
}

#include "moc_SafeArea.cpp"
