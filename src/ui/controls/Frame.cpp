#include "ui/controls/Frame.h"

void Frame::setSolid(bool solid) {
    if (solid == this->solid()) return;
    setAcceptedMouseButtons(solid ? Qt::LeftButton : Qt::NoButton);
    emit solidChanged();
}

QSGNode *Frame::updatePaintNode(QSGNode *old, UpdatePaintNodeData *) {
    if (!isVisible()) return old;
    if (frame_.isEmpty() || size().isEmpty()) return Paint(old, nullptr, 1, {});
    const Pictures::Frame frame = Pictures::FindFrame(*window(), frame_);
    return Paint(old, frame.picture, frame.scale, boundingRect().marginsAdded(frame.shadow), frame.edges, frame.middle);
}

#include "moc_Frame.cpp"
