#include "ui/framework/SafeArea.h"
#include "platform/SceneItems.h"
#include "platform/Scenes.h"

void SafeArea::componentComplete() {
    Component::componentComplete();
    WhileAlive(Scenes::CoveredEdges.Subscribe(
        [this](const QMarginsF &covered) { SceneItems::Fill(*this, parentItem(), covered); }));
}

#include "moc_SafeArea.cpp"
