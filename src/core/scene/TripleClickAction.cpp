#include "core/scene/TripleClickAction.h"
#include <QQuickWindow>

void TripleClickAction::itemChange(ItemChange change, const ItemChangeData &data) {
    Component::itemChange(change, data);
    if (change != ItemSceneChange) return;
    if (window_) window_->removeEventFilter(this);
    window_ = data.window;
    if (window_) window_->installEventFilter(this);
}

bool TripleClickAction::eventFilter(QObject *, QEvent *event) {
    const bool isPress = event->type() == QEvent::TouchBegin
                         || ((event->type() == QEvent::MouseButtonPress || event->type() == QEvent::MouseButtonDblClick)
                             && static_cast<QMouseEvent *>(event)->button() == Qt::LeftButton);
    if (!isPress || !IsActive()) return false;
    const double now = FrameLoop::Now();
    clickCount = now - lastTapTime > tapSpeed ? 1 : clickCount + 1;
    lastTapTime = now;
    if (clickCount == 3) emit action();
    return false; // the tap is still delivered as usual
}

#include "moc_TripleClickAction.cpp"
